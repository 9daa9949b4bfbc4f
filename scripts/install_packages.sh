#!/bin/sh
# Installs the missing Debian packages of the named groups (game, tests, window, ci, tidy). On a system without apt it
# only lists them, and lets the build find out whether their equivalents are there.
set -eu

# Libdecor's plugin draws the window's title bar where a Wayland desktop leaves that to the program.
game="g++ cmake ninja-build pkg-config libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev libbox2d-dev
      libglm-dev libsqlite3-dev nlohmann-json3-dev libpugixml-dev libyaml-cpp-dev libbz2-dev libfmt-dev libcli11-dev
      zlib1g-dev libssl-dev libzip-dev libcurl4-openssl-dev fonts-mplus fonts-wqy-microhei
      libdecor-0-plugin-1-cairo"
# With Mesa the window's painter is tested without a display or a graphics card.
tests="libgtest-dev libgmock-dev libbenchmark-dev libegl1 libegl-mesa0 libgles2 libgl1-mesa-dri bzip2"
window="xvfb xauth xdotool x11-apps x11-utils openbox wmctrl imagemagick"
ci="ccache mold clang-format-19"
# Older versions cannot read the ranges library of g++ 12.
tidy="clang-tidy-19"

wanted=
for group in "$@"; do
    case $group in
    game) wanted="$wanted $game" ;;
    tests) wanted="$wanted $tests" ;;
    window) wanted="$wanted $window" ;;
    ci) wanted="$wanted $ci" ;;
    tidy) wanted="$wanted $tidy" ;;
    *) echo "Unknown package group: $group" >&2 && exit 2 ;;
    esac
done

if ! command -v apt-get >/dev/null || ! command -v dpkg-query >/dev/null; then
    echo "This system has no apt. If the build fails, install its equivalents of these Debian packages:" >&2
    echo $wanted | fold -s >&2
    exit 0
fi

missing=
for package in $wanted; do
    dpkg-query -W -f '${db:Status-Status}\n' "$package" 2>/dev/null | grep -qx installed || missing="$missing $package"
done
[ -n "$missing" ] || exit 0

as_root=
if [ "$(id -u)" -ne 0 ]; then
    if ! command -v sudo >/dev/null; then
        echo "Packages are missing and there is no sudo. As root, run: apt-get install$missing" >&2
        exit 1
    fi
    as_root=sudo
fi

echo "Installing:$missing"
$as_root apt-get update || echo "The package lists could not all be refreshed; trying with those at hand." >&2
$as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing
