find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(BZip2 REQUIRED)
find_package(CLI11 REQUIRED)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(SQLite3 REQUIRED)
find_package(ZLIB REQUIRED)
find_package(box2d 2.4 REQUIRED) # version 3 has another interface
find_package(fmt REQUIRED)
find_package(glm REQUIRED)
find_package(nlohmann_json REQUIRED)
find_package(pugixml REQUIRED)
find_package(yaml-cpp REQUIRED)
pkg_check_modules(Zip REQUIRED IMPORTED_TARGET libzip)
pkg_check_modules(Sdl REQUIRED sdl2 SDL2_image SDL2_ttf SDL2_mixer)

# Older versions of CMake and yaml-cpp lack the names that newer ones ask for.
if(NOT TARGET SQLite3::SQLite3)
    add_library(SQLite3::SQLite3 ALIAS SQLite::SQLite3)
endif()
if(NOT TARGET yaml-cpp::yaml-cpp)
    add_library(yaml-cpp::yaml-cpp ALIAS yaml-cpp)
endif()

# Without SDL's own compiler flags, which would set its users apart from the shared precompiled header.
add_library(nivo_sdl INTERFACE)
target_include_directories(nivo_sdl SYSTEM INTERFACE ${Sdl_INCLUDE_DIRS})
target_link_libraries(nivo_sdl INTERFACE ${Sdl_LINK_LIBRARIES})

if(NIVO_TESTS)
    find_package(GTest REQUIRED)
    find_package(benchmark REQUIRED)
endif()
