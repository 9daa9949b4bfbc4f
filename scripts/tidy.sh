#!/bin/sh
# Runs the checks of .clang-tidy over the named source files, or over all of src/ and tools/, which takes a while.
#
#   [JOBS=N] scripts/tidy.sh [FILE...]
set -eu
cd "$(dirname "$0")/.."

scripts/install_packages.sh game tidy
# Nothing is ever built in this folder, so clang reads the precompiled headers as text and never meets those of g++.
cmake --preset release -B build/tidy -DNIVO_TESTS=OFF -DCMAKE_CXX_FLAGS_RELEASE= >/dev/null

[ $# -gt 0 ] || set -- $(find src tools -name '*.cpp' | sort)
printf '%s\n' "$@" | xargs -P "${JOBS:-$(nproc)}" -n 1 \
    clang-tidy-19 -p build/tidy --quiet --extra-arg=-fno-caret-diagnostics
echo "clang-tidy found nothing."
