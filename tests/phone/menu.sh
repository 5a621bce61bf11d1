# shellcheck shell=bash
# For tests of the menu that the Menu key opens.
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

# press KEY... TEXT: presses the keys, and waits for TEXT, which must not appear before the last key
press() {
    bench key "${@:1:$#-1}"
    until_shows "${!#}"
}

open_menu() {
    press phone "Feature List"
    press menu "Exit"
}

# settings KEY...: opens "Options & Settings", and presses the keys there
settings() {
    open_menu
    bench key ok "$@"
}

log_out() {
    open_menu
    choose "Log Out" # appears when the audio of the last call has ended
    until_shows "Log Out again"
    press sk1 "Enter Extension"
}

# Changes the label of the second call appearance to "Jw".
relabel() {
    settings line2 line3
    press line2 "New label"
    press sk4 sk1 sk4 5 9 sk2 "Select button"
}

# A call rings, which brings up the phone screen, and is answered and ended.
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

# Start the server with this line.
# shellcheck disable=SC2034
AGENT_BUTTON="button 201 1 11 52 84 Aux Work"

# Logs in agent 678 on extension 201. The agent is not available for calls.
log_in_agent() {
    server send 201 6F0016 # the lamp of the agent's button
    until_server_says "201 < 06 38 43 00 A0 13"
    server send 201 A4EA017608
}
