#!/bin/bash
# A contact is typed in, called, names its caller, and is still there after the phone was killed.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

start_server
log_in_phone 2 5311
log_in_phone 1 5341
bench set ABKNAME=1

bench key contacts
until_shows "Press New"
bench key sk1
until_shows "Use dialpad to enter Name"
bench key 9 6 3 down 2 0 2 ok
until_shows "Search for"
bench key ok
at_phone 2 && until_shows Anna
bench hook off
until_server_says "202 < "
bench hook on

at_phone 1
kill -KILL "$phone"
wait "$phone" 2>/dev/null || true
start_phone 5341
until_server_says "201 < 05 38 00 81"
bench set ABKNAME=1
at_phone 2 && bench hook off && type_digits 201
at_phone 1 && until_shows Wmd
