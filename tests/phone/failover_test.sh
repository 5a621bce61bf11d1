#!/bin/bash
# Two call servers, the first of which fails in several ways.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
SEARCH_FOR_5_SECONDS=28888002000100010005

# until_served_by N: waits until server N is in use
until_served_by() {
    SERVER=$1 until_logged_in 201
    [[ $(bench get CALLSRVRINUSE) == "$block.$1" ]] || fail "the phone names $(bench get CALLSRVRINUSE) as its server"
}

# Only the first server is configured on the phone, which learns the second from it.
start_server
start_other_server 2
for number in 1 2; do
    SERVER=$number server alternate "$block.1" 0
    SERVER=$number server alternate "$block.2" 1
done
log_in_phone 1
server nsd 201 $SEARCH_FOR_5_SECONDS
server send 201 88 # requests the hook state: the reset must not discard anything that the phone has not read yet
until_served_by 1
server close 201 reset
until_served_by 1

kill_server
until_served_by 2
start_other_server 1 "alternate $block.1 0" "alternate $block.2 1"
SERVER=2 server close 201 fin
until_served_by 1

# The phone stays with its server during a call, until the user hangs up.
bench key 6 0 1
until_server_says "201 > Facility $block.1"
until_shows Hold
bench hook off
bench key speaker # the handset stays off hook
# Disables the keep-alive, and so also the supervision of the audio. The search time is unchanged.
server nsd 201 288080400005
server silent on
server close 201 fin
for _ in 1 2 3 4; do
    until_server_says "201 < GRQ"
done
shows Hold >/dev/null || fail "the call is gone"
! SERVER=2 server_says "< GRQ" || fail "the phone has left its server during a call"
bench key sk4 # "Drop", which no server receives
SERVER=2 until_server_says "201 < GRQ"
bench hook on
until_served_by 2

stop_phone
start_phone
until_served_by 2
