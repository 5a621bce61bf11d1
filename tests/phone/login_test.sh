#!/bin/bash
# A user logs in on every display. The screen shows why a login fails, and the phone remembers the user.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

start_server
number=0
for model in 5341 5308 5311; do
    at_phone $((++number))
    start_phone $model
    log_in 299
    until_server_says "299 > GRJ"
    log_in_again 201 4321
    until_shows "Login Error"
    log_in_again 201
    if ((number > 1)); then
        until_shows "Extension in Use"
        bench key sk2
        until_server_says "201 > URQ"
    fi
    until_logged_in 201
done

stop_phone
start_phone 5311
until_logged_in 201
