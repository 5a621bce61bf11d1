#!/bin/bash
# An agent makes a greeting, gives it to some calls, and deletes it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

has_recording() {
    [[ $(find "$PHONE_ROOT" -name 678_1.wav -size +8k) ]]
}

# press KEY... TEXT: and waits for that text
press() {
    bench key "${@:1:$#-1}"
    until_shows "${!#}"
}

record() {
    press sk1 "Seconds"
    press sk1 "Stop"
    until_true eval "bench text | grep -E 'Seconds.* [0-8]$'"
    press sk1 "Play"
}

start_server "button 201 1 11 52 84 Aux Work"
start_phone "${MODEL:-5341}" CALLCTRSTAT=1
log_in 201
until_server_says "201 < 05 38 00 81"
server send 201 6F0016     # its lamp
server send 201 A4EA017608 # his number
until_shows "retrieval failed" # there is no file server
press sk4 "Send All"
press menu "Greetings"
press ok "New"
press sk1 "Label"
press 4 "G"

record
press sk3 "Label"
until_true eval "! has_recording"
record
press sk1 "Save"
press down ok "Match"
press sk1 "Save"
press sk2 "1. G"
has_recording || fail "the recording is not kept"

press ok "All Calls"
press sk3 "Delete again"
press sk1 "New"
! shows "1. G" || fail "it is still listed"
! has_recording || fail "the recording is still there"
