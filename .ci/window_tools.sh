# What window_check.sh is made of: playing the game's window with the mouse, and telling what it shows and sounds like.
# Needs $game, $playtest and a scratch folder $work.

# Only a failing check waits this long.
patience=120
# The most by which two small pictures of one screen may differ, as a mean over all channels from 0 to 1. Animations and
# scaling make up to 0.03; a picture without its textures is at 0.16 on a dark screen and 0.38 on a bright one.
tolerance=0.08

fail() {
    echo "Window check failed: $1" >&2
    [ ! -f "${run:-}/output" ] || cat "$run/output" >&2
    [ -z "${measured:-}" ] || echo "Last compared: $measured" >&2
    echo "The pictures and the game's files are kept in $work" >&2
    exit 1
}

is_running() {
    kill -0 "$1" 2>/dev/null
}

# await WHAT COMMAND...: repeats the command until it succeeds.
await() {
    awaited=$1
    shift
    deadline=$(($(date +%s) + patience))
    until "$@"; do
        [ -z "${pid:-}" ] || is_running "$pid" || fail "the game ended while waiting for $awaited"
        [ "$(date +%s)" -lt $deadline ] || fail "waited in vain for $awaited"
        sleep 0.1
    done
}

# --- The rehearsal: playtest goes the same way first, and leaves SCREEN.png and the rectangle SCREEN.place of each stop.

# stop_at SCREEN NODE STEP...: after these lines of a playtest script the screen shows, and NODE is what to click on it.
stop_at() {
    echo "$1" >>"$work/stops"
    stop="screenshot $work/$1.png
print-tree $2"
    shift 2
    printf '%s\n' "$@" "$stop" >>"$work/rehearsal.play"
}

rehearse() {
    "$playtest" --now "$(date -u +%FT%TZ)" "$work/rehearsal.play" >"$work/trees" || fail "playtest lost its way"
    grep -v '^ ' "$work/trees" | paste "$work/stops" - | while read -r screen _ rectangle; do
        echo "$rectangle" | tr -d '[],' >"$work/$screen.place"
        shrink "$work/$screen.png" "$work/$screen.ppm"
    done
}

# --- The picture

# Also cuts off the letterbox.
shrink() {
    convert "$1" -alpha off -gravity center -crop 9:16 +repage -scale '90x160!' "$2"
}

look() {
    xwd -silent -nobdrs -id "$window" >"$run/window.xwd" 2>/dev/null && shrink "$run/window.xwd" "$run/window.ppm"
}

distance_to() {
    convert "$run/window.ppm" "$work/$1.ppm" -compose difference -composite -format '%[fx:(mean.r+mean.g+mean.b)/3]' info:
}

is_less() {
    awk -v left="$1" -v right="$2" 'BEGIN { exit !(left + 0 < right + 0) }'
}

# shows SCREEN [OTHER]: screens with one background may be within the tolerance of each other, so the window must also
# be more like this one than like the other.
shows() {
    look || return 1
    distance=$(distance_to "$1")
    measured="$1 at $distance"
    is_less "$distance" $tolerance && { [ $# -eq 1 ] || is_less "$distance" "$(distance_to "$2")"; }
}

await_screen() {
    await "the picture '$1'" shows "$1"
    echo "  $measured"
}

# --- The mouse

# Sets WIDTH and HEIGHT.
measure_window() {
    eval "$(xdotool getwindowgeometry --shell "$window")"
}

# Clicks the middle of the screen's node, wherever the letterboxed picture lies in the window. The button stays down for
# as long as a finger would hold it: some versions of SDL report a click of no length twice.
click() {
    measure_window
    xdotool mousemove --window "$window" $(awk -v width="$WIDTH" -v height="$HEIGHT" '{
        scale = width / 720 < height / 1280 ? width / 720 : height / 1280
        printf "%d %d", width / 2 + ($1 + $3 / 2 - 360) * scale, height / 2 + ($2 + $4 / 2 - 640) * scale
    }' "$work/$1.place") mousedown 1 sleep 0.05 mouseup 1
}

has_led_on() {
    shows "$2" "$1" && return
    if [ "$(date +%s)" -ge $next_click ] && is_less "$(distance_to "$1")" "$distance"; then
        click "$1"
        next_click=$(($(date +%s) + $3))
    fi
    return 1
}

# go FROM TO [SECONDS]: a screen that is still sliding in takes no click, so it is repeated while FROM stays.
go() {
    next_click=0
    await "the picture '$2' after a click on '$1'" has_led_on "$1" "$2" "${3:-4}"
    echo "  $measured"
}

# --- The sound, which SDL's disk driver writes to a file

# About the last second.
is_sounding() {
    [ "$(tail -c 64000 "$run/sound.raw" 2>/dev/null | tr -d '\0' | wc -c)" -gt 0 ]
}

is_silent() {
    ! is_sounding
}

# --- The program

# Xdotool looks at every window there is and fails with a BadWindow when one closes meanwhile; the next try will do.
has_window() {
    window=$(xdotool search --onlyvisible --name '^Nivo$' 2>/dev/null)
}

# start_game NAME [VARIABLE=VALUE...]: as a new player. Sets $run, its folder, $pid and $window.
start_game() {
    echo "$1:"
    run=$work/$1
    shift
    mkdir "$run"
    env --default-signal -u WAYLAND_DISPLAY -u SDL_RENDER_DRIVER SDL_VIDEODRIVER=x11 SDL_AUDIODRIVER=disk \
        SDL_DISKAUDIOFILE="$run/sound.raw" "$@" "$game" --data "$run/save" >"$run/output" 2>&1 &
    pid=$!
    await "a window" has_window
}

has_ended() {
    ! is_running "$1"
}

# quit_by COMMAND...
quit_by() {
    "$@"
    ending=$pid
    pid=
    await "the game to end after '$*'" has_ended $ending
    wait $ending || fail "the game ended with status $? after '$*'"
    ending=
    ! grep -qE '^(Error|Exception|Assert):' "$run/output" || fail "the game logged errors"
}
