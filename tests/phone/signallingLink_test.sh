#!/bin/bash
# A server that opens the signalling channel itself, strangers at the phone's port, and malformed frames on the channel.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

keys_work() {
    until_shows "Feature List"
    bench key line1
    until_server_says "201 < 05 38 00 60 07"
}

# Keys that are pressed without a channel are sent when the phone has requested one.
start_server "tts wait" "features 3 6"
start_phone
log_in 201
until_server_says "201 > RCF"
until_shows "Feature List"
kill -STOP "${servers[1]}"
bench hook off
bench key 6 0 1
until_shows 601
kill -CONT "${servers[1]}"
until_server_says "201 < ARQ"
until_server_says "201 < 05 38 00 80 02"
until_server_says "201 < 0B 38 37 07 00 00 03 36 30 31 00"
bench hook on
until_server_says "201 < 05 38 00 80 01"

for _ in {1..100}; do
    for port in 1720 1300; do
        (printf '\x03\x00\x00\x20\x08' >"/dev/tcp/$PHONE_ADDRESS/$port") 2>/dev/null || true
    done
done
keys_work
(($(grep -c "Refused a signalling connection" "$PHONE_ROOT/log") <= 6)) || fail "strangers fill the log"
stop_phone

# A frame may arrive in any pieces. A malformed one ends the channel, and the phone registers again.
server tts off
start_phone
until_server_says "201 < 05 38 00 81"
REPORT_HOOK=03000028080292347B7E001C052810010010A001001201000960864801BCFD3C010C050500110088 # an Information with 05 00 11 00 88
for piece in "${REPORT_HOOK:0:6}" "${REPORT_HOOK:6:20}" "${REPORT_HOOK:26}"; do
    server raw 201 "$piece"
done
until_server_says "201 < 05 38 00 81"
server raw 201 $REPORT_HOOK$REPORT_HOOK
until_server_says "201 < 05 38 00 81"
until_server_says "201 < 05 38 00 81"
for bad in FF000005AA 03000006AAAA; do
    server raw 201 $bad
    until_server_says "201 < RRQ"
    until_server_says "201 < 05 38 00 81"
done
keys_work
stop_phone

# Between two calls, an agent's headset stays on. The server may then release the channel, and the phone gets another.
start_phone 5341 HEADSYS=1
until_server_says "201 < 05 38 00 81"
until_shows "Feature List"
bench key headset 6 0 0
until_shows "Echo 600"
bench key sk4 # Drop
until_shows "Redial"
server close 201 release
until_server_says "201 < RRQ"
