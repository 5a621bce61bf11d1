#!/bin/bash
# A user logs in at the screen of each display: what he is told when it fails, and that the phone remembers him.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

log_in_again() {
    bench key sk1
    until_shows "Enter Extension"
    bench key sk2 # clears the last one
    log_in "$@"
}

start_server
number=0
for model in 5341 5321 5311; do
    at_phone $((++number))
    start_phone $model UNNAMEDSTAT=0 # or it registers without a user while a slow test reads the refusal
    log_in 299
    until_server_says "299 > GRJ"
    until_shows "Press Log In"
    log_in_again 201 4321
    until_shows "Login Error"
    log_in_again 201
    if ((number > 1)); then
        until_shows "Extension in Use"
        bench key sk2
        until_server_says "201 > URQ"
    fi
    until_server_says "201 < 05 38 00 81"
done

stop_phone
start_phone 5311
until_server_says "201 < 05 38 00 81"
! shows "Enter Extension" || fail "the phone has forgotten its user"
