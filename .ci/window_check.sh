#!/bin/sh
# window_check.sh GAME PLAYTEST: on the current X display, checks that the game opens a window that fits the desktop,
# draws in it, survives a resize, lets a new player win the first stage with the mouse, keeps a second copy out of its
# data folder and quits cleanly when asked to. PLAYTEST only tells where the buttons are and reads the store.
set -eu
game=$1
playtest=$2
steps=$(cd "$(dirname "$0")/../tests/journeys/steps" && pwd)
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

# Clicks the middle of a node, given where the letterboxed picture lies in the window.
click() {
    place=$(awk -F '[][, ]+' -v node="$1" -v width="$WIDTH" -v height="$HEIGHT" '$1 == node {
        scale = height / 1280
        printf "%d %d", width / 2 + ($2 + $4 / 2 - 360) * scale, ($3 + $5 / 2) * scale
    }' "$data/places")
    xdotool mousemove --window "$window" $place click 1
}

# note_place NAME NODE STEP...: where the node is after those lines of a playtest script.
note_place() {
    name=$1
    node=$2
    shift 2
    printf '%s\n' "$@" "print-tree $node" | "$playtest" - | sed -n "1s/^[^ ]*/$name/p" >>"$data/places"
    grep -q "^$name " "$data/places" || fail "playtest did not find $node"
}

# The running game holds its folder, so a copy of the store is read.
win_is_stored() {
    mkdir -p "$data/copy"
    cp "$data/save/store.db" "$data/copy/"
    echo "expect-save /NextPushStage/StageSubTag 2" | "$playtest" --data "$data/copy" - 2>/dev/null
}

win_first_stage() {
    # On a slow machine a screen may be late. A click that comes too early does nothing, so each is made twice.
    for button in notice notice play play sign_in sign_in battle battle; do
        click $button
        sleep 2
    done
    for _ in $(seq 30); do
        for _ in $(seq 12); do
            click block
            sleep 0.4
        done
        win_is_stored && return
    done
    fail "the first stage was not won"
}

touch "$data/output"
note_place notice AnnouncementUi/OCX_CloseBtn "wait-view AnnouncementUi" "seconds 1"
note_place play LoginMainUi/OCX_PlayGame "include $steps/to_login.play"
note_place sign_in DaySignUi/OCX_CloseBtn "include $steps/log_in.play" "seconds 1"
note_place battle EnterCombatPortal/OCX_EnterCombat "include $steps/log_in.play"
note_place block BattleFieldMainUi/Anchor1 "include $steps/log_in.play" "include $steps/to_battle.play" "tap-link 1"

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
sleep 1
await_picture "nothing was drawn after the resize"

eval "$(xdotool getwindowgeometry --shell "$window")"
win_first_stage

second=$(timeout 20 "$game" --data "$data/save" 2>&1) && fail "a second copy ran on the same data folder"
echo "$second" | grep -q "already running" || fail "the second copy said: $second"

kill -TERM $pid
wait $pid || fail "the game ended with status $?"
! grep -E '^(Error|Exception|Assert):' "$data/output" || fail "the game logged errors"
echo "The window check passed."
