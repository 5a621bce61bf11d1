#!/bin/bash
# Two phones call each other, and their users look at the History.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

history_lamp() {
    bench lamps | grep history
}

lacks() {
    ! shows "$1"
}

# Of a second or more: a call without one has none in the log.
shows_duration() {
    bench text | grep -E "(^| )0:(0[1-9]|[1-5][0-9])"
}

# anna_calls_ben: until it rings
anna_calls_ben() {
    at_phone 1
    bench hook off
    type_digits 202
    at_phone 2
    until_shows Anna
}

anna_hangs_up() {
    at_phone 1
    bench hook on
    until_server_says "201 < 05 38 00 80 01"
    at_phone 2
}

start_server
log_in_phone 1 5341
log_in_phone 2 5311

anna_calls_ben
bench hook off
until_true shows_duration
anna_hangs_up
bench hook on
! history_lamp || fail "an answered call counts as missed"
anna_calls_ben
anna_hangs_up
until_true history_lamp

bench key history
until_shows "All Calls"
(($(shows Anna | wc -l) == 2)) || fail "there should be two calls"
bench key right right
until_shows Answered
bench key sk2
until_shows 201
until_true shows_duration
bench key sk3 sk1
until_shows Answered
until_true lacks Anna

bench key left
until_shows Missed
until_shows Anna
bench key ok
at_phone 1
until_shows Ben
at_phone 2
bench key speaker phone
until_true eval "! history_lamp"

at_phone 1
until_shows Redial
bench key history
until_shows "All Calls"
bench key left
until_shows Outgoing
(($(shows Ben | wc -l) == 2)) || fail "there should be two calls"
bench key sk4 sk3
until_shows "Press Clear All again"
bench key sk1
until_true lacks Ben
bench key phone
until_shows "Send All"
until_true lacks Redial
