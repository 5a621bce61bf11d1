#!/bin/bash
# A contact is entered and called. It survives a crash of the phone, and its name is shown when it calls.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

start_server
log_in_phone 2 5311
log_in_phone 1 5341

on 1 key contacts
sees 1 "Press New"
on 1 key sk1
sees 1 "Use dialpad to enter Name"
on 1 key 9 6 3 down 2 0 2 ok
sees 1 "Search for" Wmd
on 1 key ok
sees 2 "Incoming Call" Anna
sees 1 "speaker: on"
on 1 key speaker
is_idle 2

at_phone 1
kill -KILL "$phone"
wait "$phone" 2>/dev/null || true
start_phone 5341
until_logged_in 201
bench set ABKNAME=1
on 2 hook off
sees 2 Clear
on 2 key 2 0 1
sees 1 "Incoming Call" Wmd
