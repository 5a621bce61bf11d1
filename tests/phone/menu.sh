# shellcheck shell=bash
# For tests of what lies behind the Menu key.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/sound.sh"

# is SETTING VALUE
is() {
    [[ $(bench get "$1") == "$2" ]]
}

lacks() {
    local text
    text=$(bench text) && [[ $text != *"$1"* ]]
}

# press KEY... TEXT: and waits for that text, which only the last key may bring
press() {
    bench key "${@:1:$#-1}"
    until_shows "${!#}"
}

open_menu() {
    press phone "Feature List"
    press menu "Exit"
}

# settings KEY...: pressed in "Options & Settings"
settings() {
    open_menu
    bench key ok "$@"
}

log_out() {
    open_menu
    choose "Log Out" # which comes once the last call's sound has ended
    until_shows "Log Out again"
    press sk1 "Enter Extension"
}

# The second call appearance becomes "Jw".
relabel() {
    settings line2 line3
    press line2 "New label"
    press sk4 sk1 sk4 5 9 sk2 "Select button"
}

# A call rings, which takes the screen, and is answered and ended.
have_a_call() {
    server ring 201
    until_shows "Incoming Call"
    press sk1 "Active Call"
    press sk4 "Feature List"
}

# write_language FILE LINE...
write_language() {
    mkdir -p "$PHONE_ROOT/VelorDir/customerdata/lang"
    printf '%s\n' "${@:2}" >"$PHONE_ROOT/VelorDir/customerdata/lang/$1"
}

# The server must have been started with this line.
# shellcheck disable=SC2034
AGENT_BUTTON="button 201 1 11 52 84 Aux Work"

# Agent 678 logs in at 201, and is not available for calls.
log_in_agent() {
    server send 201 6F0016 # the lamp of his button
    until_server_says "201 < 06 38 43 00 A0 13"
    server send 201 A4EA017608
}
