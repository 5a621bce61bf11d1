#!/bin/bash
# A small-office server draws its own screens on the phone. The user operates them, and they disappear when the phone
# uses another server.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

# screen COMMAND...: sends drawing commands, in which "\x00" ends a text
screen() {
    local command hex
    for command; do
        hex=$(printf '%b' "$command" | od -An -v -tx1 | tr -d ' \n')
        stimulus 201 "BF $(printf '%02X' $((${#hex} / 2 + 2))) E7 1B $hex"
    done
}

# types DIGIT: enters the digit into an empty field
types() {
    bench key "$1" && ! shows "[  ]"
}

start_server "features 14" "identifier QLRD"
log_in_phone 1 5311
screen 'F\x12\x00Users\x00' 'F\xA4\x23\x00Anna\x00207\x00' 'F\xA5\x23\xC0Call with Ben\x001:59:59\x00' 'S\x01Pick\x00'
sees 1 Users Anna Pick
until_shows "Ben  2:0" # the timer is running
bench key down
until_server_says "0A 38 44 00 83 20 0E"

# The server starts a form again before the rest of the previous one has arrived. The response is sent in pieces.
stimulus 201 "BF 0A E8 07 16 29 4E 61 6D 65 1F"
until_server_says "0A 38 44 00 E9 07 06"
stimulus 201 "BF 0A E8 07 17 29 4E 61 6D 65 1F" # one line, "Name", which must not be empty
until_shows "Name"
! shows NameName || fail "the first form is still there"
bench key contacts
until_shows "New"
bench key phone
until_shows "Name"
server ring 201
sees 1 "Echo 600"
bench hook off
sees 1 "green: on"
bench hook on
sees 1 "!green" # an earlier digit would be dialled
until_true types 2 # the form has the dial pad again
bench key sk4 2 2 3 4 5 sk2
until_server_says "0A 38 44 00 E9 07 01 62 64 67"
until_server_says "0A 38 44 00 E9 07 05 6A 00 00"
until_shows Users

# The menu can be opened from the contacts, and returns to this screen.
bench key contacts
until_shows "New"
bench key menu
until_shows "Options & Settings"
bench key sk4
until_shows Users

kill_server
start_other_server 1
until_shows "Feature List"
stop_phone
