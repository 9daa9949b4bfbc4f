#!/bin/sh
# Runs the checks of .clang-tidy over the named source files, or over all of src/ and tools/, which takes minutes.
#
#   [JOBS=N] scripts/tidy.sh [FILE...]
set -eu
cd "$(dirname "$0")/.."

scripts/install_packages.sh game tidy
cmake --preset release -B build/tidy -DNIVO_TESTS=OFF -DCMAKE_CXX_FLAGS_RELEASE= >/dev/null
# Clang cannot read the precompiled headers of g++, and every file includes what it needs anyway.
sed -i -E 's/ -Winvalid-pch -include [^ ]+//' build/tidy/compile_commands.json

[ $# -gt 0 ] || set -- $(find src tools -name '*.cpp' | sort)
printf '%s\n' "$@" | xargs -P "${JOBS:-$(nproc)}" -n 1 clang-tidy -p build/tidy --quiet --extra-arg=-fno-caret-diagnostics
echo "clang-tidy found nothing."
