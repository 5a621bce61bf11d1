#!/bin/bash
# An agent records a greeting, plays it, renames it, greets a caller with it, and deletes it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/menu.sh"

has_recording() {
    [[ $(find "$PHONE_ROOT" -name "678_*.wav") ]]
}

open_greetings() {
    bench key phone menu
    until_shows "Agent Greetings"
    press ok "New"
}

start_server "$AGENT_BUTTON"
log_in_phone 2 5311
log_in_phone 1 "${MODEL:-5341}" CALLCTRSTAT=1
log_in_agent
until_shows 678
open_greetings
press sk1 "Label"
bench key 4

# A cancelled recording leaves no file. Without a key press, a recording ends after ten seconds.
press sk1 "Seconds"
bench key sk1
press sk3 "Enter Greeting Label"
! has_recording || fail "a recording that was given up has stayed"
keep_speaking 1
press sk1 sk1 "Recorded"
"$PHONE_BUILD/sound" tone 300 1 "$scratch/cough.wav"
bench speak "$scratch/cough.wav" >/dev/null # from now on, only the greeting has the agent's voice
bench key sk2
until_true hears 1 headset
press sk1 "Save"
press down ok "Match"
press sk1 "Save"
press sk2 "1. G"

press ok "All Calls"
press sk4 5 sk2 "1. J"

# Without a backup server, the phone keeps the greeting across a restart.
stop_phone
start_phone "${MODEL:-5341}" CALLCTRSTAT=1
until_shows "Logged Out"
log_in_agent
until_shows 678

bench key phone
at_phone 2 && bench hook off
until_server_says "202 > Facility $block.1:"
type_digits 201
at_phone 1 && until_shows "Answer"
bench key sk1
at_phone 2 && until_true hears 1 handset
bench hook on

at_phone 1 && until_true lacks "Ben"
open_greetings
press ok "All Calls"
press sk3 "Delete again"
press sk1 "New"
lacks "1. J" || fail "it is still listed"
! has_recording || fail "the recording is still there"
