#!/bin/bash
# Repeated logins, lost links and log-offs must not leak threads or descriptors. ROUNDS=100 makes a longer run.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

round() {
    log_in 201
    until_server_says "201 < 05 38 00 81"
    server close 201 fin
    until_server_says "201 < 05 38 00 81"
    log_off
    until_server_says "201 < URQ"
    until_shows "Enter Extension"
    bench key sk2 # clears the previous extension
}

# count task|fd: returns the number of threads or descriptors
count() {
    find "/proc/$phone/$1" -mindepth 1 -maxdepth 1 | wc -l
}

tell() {
    echo "$1: $(count task) threads, $(count fd) descriptors, $(grep VmRSS "/proc/$phone/status")"
}

# The task that has read from the link may take a moment to end.
holds_no_more() {
    (($(count task) <= threads && $(count fd) <= descriptors))
}

start_server "profile exchange"
start_phone
round
threads=$(count task)
descriptors=$(count fd)
tell "After the first round"
for ((i = 1; i < ${ROUNDS:-5}; i++)); do
    round
done
until_true holds_no_more
tell "After the last"
stop_phone
