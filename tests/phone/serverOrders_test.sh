#!/bin/bash
# What the call server can change on a phone that is logged in, and what strangers at the RAS port cannot.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

has() {
    [[ $(bench get "$1") == "$2" ]]
}

keys_work() {
    bench hook off
    until_shows Clear
    bench key 6
    until_server_says "201 < 05 38 00 7F 06"
    bench hook on
    until_shows "Feature List"
}

# The server first sees the phone behind a NAT that changes its port. The next attempt succeeds.
start_server "features" "next grq nsd 31007F0000010001"
start_phone
log_in 201
until_true grep "RAS port is different" "$PHONE_ROOT/log"
until_logged_in 201

server nsd 201 284001308000284E204E84
until_true has DSCPAUD 40
until_true has NVHIGHRTPPORT 20100

# A feature button has a new label, so its type may have changed, too.
server send 201 BF08E145018C00323031
server send 201 BF08E145048000466178
server send 201 BF08E145188000466178
until_server_says "201 < NSM"

for _ in {1..100}; do
    for port in {49300..49309}; do
        printf '\x18\x00\x00\x04\x00' >"/dev/udp/$PHONE_ADDRESS/$port" || true # unregister
    done
done 2>/dev/null
until_true grep "its sender is not in the server list" "$PHONE_ROOT/log"
keys_work
(($(grep -c "RAS message ignored" "$PHONE_ROOT/log") <= 6)) || fail "strangers fill the log"

server nsd 201 2800
until_true has NVPREVPHONEXT ""
server nsd unnamed 2828C03230312031323334
until_true has NVPREVPHONEXT 201
until_shows "Send All"

server urq 201 1 2009 moved
until_shows "Extension in Use: 201"
bench key sk2
until_shows "Send All"
stop_phone

start_phone
until_server_says "201 < 05 38 00 81"
server urq 201 4 2018 released
until_true grep "URQ: rebooting the phone" "$PHONE_ROOT/log"
status=0
wait "$phone" || status=$?
((status == 75)) || fail "the phone ended with status $status"
