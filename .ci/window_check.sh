#!/bin/sh
# window_check.sh GAME: on the current X display, checks that the game opens a window that fits the desktop, draws in
# it, survives a resize and a click, keeps a second copy out of its data folder and quits cleanly when asked to.
set -eu
game=$1
data=$(mktemp -d)

fail() {
    echo "Window check failed: $1" >&2
    cat "$data/output" >&2
    exit 1
}

# An empty window packs into almost nothing.
is_drawn() {
    [ "$(xwd -silent -id "$window" | gzip -1 | wc -c)" -gt 30000 ]
}

await_picture() {
    for _ in $(seq 60); do
        is_drawn && return
        sleep 0.5
    done
    fail "$1"
}

"$game" --data "$data/save" >"$data/output" 2>&1 &
pid=$!
trap 'kill -KILL $pid 2>/dev/null || true; rm -rf "$data"' EXIT

# The first window may be replaced while the renderer is chosen, so it is looked up again once the game has settled.
timeout 30 xdotool search --sync --onlyvisible --name '^Nivo$' >/dev/null || fail "no window opened"
sleep 3
window=$(xdotool search --onlyvisible --name '^Nivo$') || fail "the window closed by itself"
await_picture "nothing was drawn"

eval "$(xdotool getwindowgeometry --shell "$window")"
desktop=$(xdotool getdisplaygeometry)
[ "$WIDTH" -le "${desktop% *}" ] && [ "$HEIGHT" -le "${desktop#* }" ] || fail "$WIDTH x $HEIGHT does not fit the desktop"

xdotool windowmove "$window" 0 0 windowsize --sync "$window" 800 600
xdotool mousemove --window "$window" 400 300 click 1
sleep 1
await_picture "nothing was drawn after the resize"

second=$(timeout 20 "$game" --data "$data/save" 2>&1) && fail "a second copy ran on the same data folder"
echo "$second" | grep -q "already running" || fail "the second copy said: $second"

kill -TERM $pid
wait $pid || fail "the game ended with status $?"
! grep -E '^(Error|Exception|Assert):' "$data/output" || fail "the game logged errors"
echo "The window check passed."
