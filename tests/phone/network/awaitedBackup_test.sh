#!/bin/bash
# An agent records a greeting while the backup server is unavailable. It survives a power failure, and is uploaded
# later.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../menu.sh"
. "$(dirname "$0")/fileServer.sh"

# agent_is_told TEXT: logs in the agent, and waits for the notice, which is shown for five seconds
agent_is_told() {
    until_shows "$1" &
    log_in_agent
    wait $!
}

open_greetings() {
    press sk4 "Send All"
    press menu "Agent Greetings"
    bench key ok
}

# record_without_server KEY: starts the phone, and records a greeting with this label up to the point of saving it
record_without_server() {
    touch "$www/broken"
    start_phone 5341 "${settings[@]}"
    until_shows "Logged Out"
    agent_is_told "Greetings retrieval failed"
    open_greetings
    until_shows "New"
    press sk1 "Label"
    bench key "$1"
    press sk1 "Seconds"
    press sk1 "Stop"
    sleep 1
    press sk1 "Recorded"
}

start_server "$AGENT_BUTTON"
HTTP_AT=$block.1:8080 HTTPS_AT=$block.1:8443 serve_files "dav_methods PUT DELETE; if (-f $www/broken) { return 500; }"
settings=(CALLCTRSTAT=1 "BRURI=http://$block.1:8080/")
log_in_phone 1 5341 "${settings[@]}"
stop_phone

record_without_server 4
press sk1 "Save"
press sk2 "1. G"
until_true was_asked "678_CCdata.txt 500"
kill -KILL "$phone"
wait "$phone" || true

start_phone 5341 "${settings[@]}"
until_shows "Logged Out"
agent_is_told "Greeting could not be backed up"
open_greetings
until_shows "1. G"
rm "$www/broken"
until_true test -s "$www/678_1.wav"
cmp "$www/678_1.wav" "$PHONE_ROOT/VelorDir/customerdata/CCwave/678_1.wav"

# The server becomes available while the agent records another greeting for a position that seems to be free.
stop_phone
record_without_server 5
rm "$www/broken"
until_true was_asked "678_1.wav 200"
press sk1 "Save"
press sk2 "1. G"
until_shows "2. J"
until_true cmp "$www/678_2.wav" "$PHONE_ROOT/VelorDir/customerdata/CCwave/678_2.wav"
