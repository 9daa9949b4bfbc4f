#!/bin/sh
# Runs both commands as a new user would, on a minimal Debian of its own, and then the window check. It takes what is
# committed, and needs root, debootstrap and a few gigabytes under $TMPDIR.
#
#   scripts/try_debian.sh RELEASE      # such as bookworm, trixie or testing
set -eu
release=$1
cd "$(dirname "$0")/.."

system=$(mktemp -d)
trap 'umount "$system/proc" 2>/dev/null || true; rm -rf --one-file-system "$system"' EXIT
trap 'exit 1' HUP INT TERM
debootstrap --variant=minbase "$release" "$system"
mount -t proc proc "$system/proc"
mkdir "$system/nivo"
git archive HEAD | tar -x -C "$system/nivo"

inside() {
    echo "== Debian $release: $*"
    chroot "$system" env -i HOME=/root PATH=/usr/sbin:/usr/bin:/sbin:/bin sh -c 'cd /nivo && exec "$@"' sh "$@"
}

inside ./run.sh --help
inside ./test.sh
inside scripts/install_packages.sh window
inside xvfb-run --auto-servernum --server-args="-screen 0 1366x768x24" \
    .ci/window_check.sh build/release/bin/nivo build/release/bin/playtest
echo "Both commands pass on Debian $release."
