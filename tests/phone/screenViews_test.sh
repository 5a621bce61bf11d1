#!/bin/bash
# The views of the phone screen besides calls: edit dialling, pages of buttons, forwarding, the parties of a conference,
# and the emergency key.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

# pressed NUMBER: waits until the server receives this button of the phone
pressed() {
    until_server_says "201 < 05 38 00 60 $(printf %02X "$1")"
}

# names TEXT: shows this text on the display line, as the server does
names() {
    server send 201 "BF$(printf %02X $((5 + ${#1})))E71B5B024B$(printf %s "$1" | od -An -tx1 | tr -d ' \n')"
}

buttons=("button 201 1 11 325 84 Conf Display" "button 201 1 12 74 84 Forward")
for number in {13..30}; do
    buttons+=("button 201 1 $number 45 84 Key $number")
done
start_server "features 6 12" "${buttons[@]}"
log_in_phone 1 5311 PHNEMERGNUM=601
until_shows "Feature List"

# Pages with four rows, and then with two columns of four.
bench key right
until_shows "Key 13"
bench key pagedown pagedown
until_shows "Key 21"
bench key line2
pressed 19
bench set PHNSCRWIDTH=1
bench key down
until_shows "Key 26  Key 30"
bench key line5
pressed 30
bench set PHNSCRWIDTH=0

bench key forward
sees 1 "Forwarding Features" "!Key 13"
bench key down sk1
pressed 12
bench key sk4
until_shows "Feature List"

# The user corrects a number before anything is sent. The message lamp shows that the server's permission has arrived.
stimulus 201 A3830430 6F000C
sees 1 "message: on"
bench key 6
until_shows "Press Call"
bench key sk3 6 0 9 sk2 0
until_shows "[  600"
bench key sk1
sees 1 "Active Call" "Echo 600"
bench key sk4
has_hung_up 1
bench key 5
until_shows "Press Call"
bench key sk4
until_shows "Feature List"
bench key 6 0 1
server ring 201
sees 1 "Press Call" "Echo 600"
bench hook off
sees 1 "Active Call" "line5 green: on" "!601" "!line6 green"
bench hook on
has_hung_up 1

# The server sends the names of the parties in turn. The second is dropped when its name is sent again.
stimulus 201 A480130E06 6F000F
until_shows "Details"
bench key sk4 sk1
for party in Ben Clara David Ben; do
    pressed 11
    names "$party"
done
until_shows "David"
bench key down sk2
for party in David Ben Clara; do
    pressed 11
    names "$party"
done
pressed 2
sees 1 "Ben" "David" "!Clara"
bench key sk4
until_shows "Conference Call"
stimulus 201 A480130E00

until_shows "Emerg."
bench key sk3
sees 1 "Active Call" "Test tone 601"
