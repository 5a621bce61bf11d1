#!/bin/bash
# Two call servers, of which the first fails in one way after the other.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
SEARCH_FOR_5_SECONDS=28888002000100010005

# until_served_by N
until_served_by() {
    SERVER=$1 until_logged_in 201
    [[ $(bench get CALLSRVRINUSE) == "$block.$1" ]] || fail "the phone names $(bench get CALLSRVRINUSE) as its server"
}

# The phone is told of the first one alone, and learns of the second from it.
start_server
start_other_server 2
for number in 1 2; do
    SERVER=$number server alternate "$block.1" 0
    SERVER=$number server alternate "$block.2" 1
done
log_in_phone 1
server nsd 201 $SEARCH_FOR_5_SECONDS
server send 201 88 # asks for the hook: a reset would take with it what the phone has not read
until_served_by 1
server close 201 reset
until_served_by 1

kill_server
until_served_by 2
start_other_server 1 "alternate $block.1 0" "alternate $block.2 1"
SERVER=2 server close 201 fin
until_served_by 1

# It stays with a call until the user hangs up.
bench key 6 0 1
until_server_says "201 > Facility $block.1"
until_shows Hold
bench hook off
bench key speaker # and the handset stays beside the phone
server nsd 201 288080400005 # no keep-alive, so no watch over the speech either; the same search time
server silent on
server close 201 fin
for _ in 1 2 3 4; do
    until_server_says "201 < GRQ"
done
shows Hold >/dev/null || fail "the call is gone"
! SERVER=2 server_says "< GRQ" || fail "the phone has left its server during a call"
bench key sk4 # "Drop", which no server hears
SERVER=2 until_server_says "201 < GRQ"
bench hook on
until_served_by 2

stop_phone
start_phone
until_served_by 2
