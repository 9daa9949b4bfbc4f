# Puts the game into the desktop's menu. This is a step of `cmake --install`, which alone knows where the program goes.
cmake_path(ABSOLUTE_PATH CMAKE_INSTALL_PREFIX NORMALIZE OUTPUT_VARIABLE prefix)
set(program ${prefix}/bin/nivo)
# Escaped as part of a quoted argument, and once more as part of a value.
string(REGEX REPLACE "([\"`$])" "\\\\\\\\\\1" program "${program}")
string(REPLACE "%" "%%" program "${program}")

set(entry ${prefix}/share/applications/nivo.desktop)
message(STATUS "Installing: $ENV{DESTDIR}${entry}")
file(WRITE "$ENV{DESTDIR}${entry}" "[Desktop Entry]
Type=Application
Name=Nivo
Comment=Link coloured blocks and battle with your pets
Exec=\"${program}\"
Icon=nivo
Categories=Game;
")
list(APPEND CMAKE_INSTALL_MANIFEST_FILES "${entry}")
