#!/bin/bash
# Two phones call each other, and their users check the History.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

# Matches a duration of at least one second. Shorter calls have none in the log.
shows_duration() {
    bench text | grep -E "(^| )0:(0[1-9]|[1-5][0-9])"
}

# lists COUNT NAME
lists() {
    (($(shows "$2" | wc -l) == $1))
}

# counts_missed_calls COUNT: returns whether the top line shows this number
counts_missed_calls() {
    [[ $(bench text | head -n 1) == *" $1" ]]
}

start_server
log_in_phone 1 5341 CALL_LOG_JOURNAL=1
log_in_phone 2 5308

# A call that the server has stored for Anna. The phone has no backup server, so it does not wait for a backup.
stimulus 201 "02 01 32 30 34 1F 44 61 76 69 64 1F 09 01 00 0A 09 0D 1F FF"
on 1 key history
sees 1 "All Calls" David
on 1 key phone

# Ben answers one call and misses the next, which Anna makes with Redial.
is_idle 1
is_idle 2
call 1 handset
answer 2 handset
until_true shows_duration
on 1 hook on
has_hung_up 1
is_idle 2
on 2 hook on
has_hung_up 2
sees 1 Redial
on 1 key sk1
sees 2 "Incoming Call" "!history"
sees 1 Drop
on 1 key speaker
is_idle 1
sees 2 "history: on"
until_true counts_missed_calls 1

on 2 key history
sees 2 "All Calls"
until_true lists 2 Anna
on 2 key right right sk2
sees 2 Anna 201 Back
until_true shows_duration
on 2 key sk3 sk1
sees 2 Answered "!Anna"

on 2 key left
sees 2 Missed Anna
on 2 key sk3
sees 2 "edit Name" Anna "!history"
on 2 key ok
sees 2 "Search for" "Anna  201"

on 2 key history  # starts again with the newest calls
sees 2 "All Calls" Anna Details
on 2 key ok
sees 1 "Incoming Call" Ben
sees 2 "speaker: on"
on 2 key speaker
is_idle 1

on 1 key history
sees 1 "All Calls"
on 1 key left
sees 1 Outgoing
until_true lists 2 Ben
on 1 key sk4 sk3
sees 1 "Press Clear All again"
on 1 key sk1
sees 1 Outgoing "!Ben"
on 1 key phone
sees 1 "Send All" "!Redial"

# The server dies during a call.
call 1 handset
answer 2 handset
server ring 201
sees 1 "Ans Drop"
kill_server
sees 1 "Active Call" "!Ans Drop" "!Echo"
start_other_server 1
on 1 hook on
until_logged_in 201
on 1 key history
sees 1 "All Calls"
on 1 key left
sees 1 Outgoing Ben
on 1 key phone
sees 1 Redial
on 2 hook on
until_logged_in 202
on 1 key sk1
sees 2 "Incoming Call"
on 1 key speaker
sees 2 "history: on"

# The phone restarts before the user has checked the missed call.
stop_phone
start_phone 5308
until_logged_in 202
sees 2 "history: on"
on 2 key history
sees 2 "All Calls" Anna

# The user logs off and on again.
log_off
until_shows "Enter Extension"
bench key ok 1 2 3 4 ok
sees 2 "Feature List" Redial
