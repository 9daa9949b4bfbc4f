#!/bin/sh
# Plays the two storm journeys with 20 seeds each, 100,000 random inputs in all, under the sanitizers.
#
#   scripts/soak.sh [FIRST SEED]
set -eu
root=$(cd "$(dirname "$0")/.." && pwd)
first=${1:-1}

"$root/scripts/install_packages.sh" game
"$root/scripts/build.sh" sanitize game
cd "$root"
for seed in $(seq "$first" 2 $((first + 38))); do
    echo "$seed new"
    echo "$seed late"
done | xargs -P "$(nproc)" -L 1 sh -c '
    build/sanitize/bin/playtest --seed "$0" "tests/journeys/storm_$1_player.play" >/dev/null ||
        { echo "Seed $0 of the $1 player failed." >&2; exit 1; }'
echo "Every storm passed."
