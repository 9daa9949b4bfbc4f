#!/bin/sh
# window_check.sh GAME PLAYTEST: on an X display of its own (xvfb-run), starts a window manager and plays the game as a
# new player would. At every stop the window must show what PLAYTEST draws of the same state, and the places to click
# come from PLAYTEST too, so the check follows changes to the content by itself.
set -eu
game=$1
playtest=$2
work=$(mktemp -d)
. "$(dirname "$0")/window_tools.sh"

helpers=
trap 'kill -KILL ${pid:-} ${ending:-} $helpers 2>/dev/null || true' EXIT
trap 'exit 1' HUP INT TERM

# SDL falls back on another renderer without a word. The game names its own at the top of the exception log.
expect_renderer() {
    grep -qr "GraphicsDeviceName : $1 " "$run/save/ExceptionLog" || fail "the renderer is not $1"
}

has_size() {
    measure_window
    [ "$WIDTH $HEIGHT" = "$1 $2" ]
}

# Wmctrl, too, fails with a BadWindow when one closes meanwhile.
has_message_box() {
    box=$(wmctrl -l 2>/dev/null | grep 'Nivo has to close$')
}

has_no_message_box() {
    ! has_message_box
}

resize_to() {
    xdotool windowmove "$window" 0 0 windowsize "$window" "$1" "$2"
    await "the size $1 x $2" has_size "$1" "$2"
}

is_minimised() {
    xprop -id "$window" WM_STATE | grep -q Iconic
}

go_home() {
    await_screen notice
    go notice login
    go login sign_in
    go sign_in home
}

stop_at notice AnnouncementUi/OCX_CloseBtn "wait-view AnnouncementUi" "seconds 2"
stop_at login LoginMainUi/OCX_PlayGame "tap AnnouncementUi/OCX_CloseBtn" "seconds 2"
stop_at sign_in DaySignUi/OCX_CloseBtn "tap LoginMainUi/OCX_PlayGame" "wait-view DaySignUi" "seconds 2"
stop_at home HomeMainUiV2/OCX_BTNShopOff "tap DaySignUi/OCX_CloseBtn" "seconds 2"
stop_at shop HomeMainUiV2/OCX_BTNPanelClose "tap HomeMainUiV2/OCX_BTNShopOff" "seconds 2"
stop_at before_battle EnterCombatPortal/OCX_EnterCombat "tap HomeMainUiV2/OCX_BTNPanelClose" "seconds 2"
stop_at battle BattleFieldMainUi/Anchor1 "tap EnterCombatPortal/OCX_EnterCombat" "wait-view BattleFieldMainUi" \
    "seconds 6"
stop_at result BattleSettleView/OCX_VictoryBTNBack "fight" "seconds 3"
stop_at after_battle EnterCombatPortal/OCX_EnterCombat "tap BattleSettleView/OCX_VictoryBTNBack" \
    "wait-view HomeMainUiV2" "seconds 3"
rehearse

# An empty file makes openbox show an error in a window of its own.
echo "<openbox_config/>" >"$work/openbox.xml"
openbox --sm-disable --config-file "$work/openbox.xml" --startup "touch $work/managed" >"$work/openbox" 2>&1 &
helpers=$!
await "the window manager" test -e "$work/managed"

# One line for the empty desktop, and one more whenever a window comes or goes.
xprop -root -spy _NET_CLIENT_LIST >"$work/windows" &
helpers="$helpers $!"
await "the list of windows" test -s "$work/windows"

start_game default
measure_window
desktop=$(xdotool getdisplaygeometry)
[ "$WIDTH" -le "${desktop% *}" ] && [ "$HEIGHT" -le "${desktop#* }" ] || fail "$WIDTH x $HEIGHT does not fit the desktop"
go_home
expect_renderer opengl
[ "$(wc -l <"$work/windows")" -eq 2 ] || fail "the window was shown more than once"
# The window manager gives a window without an icon one of its own, which is at most 48 pixels wide.
icon_width=$(xprop -id "$window" -notype -f _NET_WM_ICON 32c ' $0' _NET_WM_ICON | cut -d ' ' -f 2)
[ "$icon_width" -gt 48 ] || fail "the window has no icon"
# A desktop finds the entry of an installed game by the window's class.
share=$(dirname "$game")/../share
class=$(xprop -id "$window" WM_CLASS | cut -d '"' -f 4)
for file in "applications/$class.desktop" "icons/hicolor/scalable/apps/$class.svg"; do
    [ ! -d "$share" ] || [ -f "$share/$file" ] || fail "$file is not installed"
done

await "music" is_sounding
xdotool windowminimize "$window"
await "the window to be minimised" is_minimised
await "the minimised game to pause" is_silent
xdotool windowactivate "$window"
await "the restored game to go on" is_sounding
await_screen home

xdotool windowsize "$window" 10 10
await "the smallest size" has_size 180 320

# Bars above and below, then at the sides. The clicks that follow prove that the pointer is mapped to the picture.
resize_to 300 700
await_screen home
go home shop
resize_to 800 600
await_screen shop
go shop before_battle
(
    # No two battles are alike: blocks, shots and rewards make up to 0.09.
    tolerance=0.14
    go before_battle battle
    patience=600
    go battle result 0
)
go result after_battle

second=$(timeout $patience "$game" --data "$run/save" 2>&1) && fail "a second copy ran on the same data folder"
echo "$second" | grep -q "already running" || fail "the second copy said: $second"
await "the second copy's message box" has_message_box
wmctrl -i -c "${box%% *}"
await "the message box to close" has_no_message_box

quit_by wmctrl -i -c "$window"
echo "expect-save /NextPushStage/StageSubTag 2" | "$playtest" --data "$run/save" - || fail "the win was not stored"

for case in "opengles2 TERM" "software HUP"; do
    set -- $case
    start_game "$1" SDL_RENDER_DRIVER="$1"
    go_home
    expect_renderer "$1"
    quit_by kill -"$2" $pid
done

rm -rf "$work"
echo "The window check passed."
