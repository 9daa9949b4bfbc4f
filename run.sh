#!/bin/sh
# Installs what is missing, builds the game and starts it. Arguments go to the game; try --help.
set -eu
root=$(cd "$(dirname "$0")" && pwd)

"$root/scripts/install_packages.sh" game
"$root/scripts/build.sh" release game
exec "$root/build/release/bin/nivo" "$@"
