#!/bin/sh
# build.sh PRESET game|tests|TARGET: configures when needed, then builds the game with its tools, everything, or one
# target.
set -eu
cd "$(dirname "$0")/.."
preset=$1

case $2 in
game) targets="nivo playtest content" ;;
tests) targets=all ;;
*) targets=$2 ;;
esac

# CMake refuses a folder that has been moved or copied. Through a symbolic link it is still the same.
cache=build/$preset/CMakeCache.txt
if [ -f "$cache" ] && [ ! "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$cache")" -ef . ]; then
    echo "This folder has been moved or copied since it was built, so build/$preset is built anew."
    rm -rf "build/$preset"
fi

if [ "$2" = game ]; then
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" -DNIVO_TESTS=OFF
else
    grep -qsx 'NIVO_TESTS:BOOL=ON' "$cache" && [ -f "build/$preset/build.ninja" ] ||
        cmake --preset "$preset" -DNIVO_TESTS=ON
fi

# A compiler can take most of a gigabyte, so a small machine runs fewer of them than it has cores.
jobs=$(awk -v cores="$(nproc)" '/^MemTotal/ { fit = int($2 / 1000000); print (fit < 1 ? 1 : fit < cores ? fit : cores) }' /proc/meminfo)
cmake --build "build/$preset" --parallel "${CMAKE_BUILD_PARALLEL_LEVEL:-$jobs}" --target $targets
