#!/bin/bash
# The Menu key: choices have their effect once they are saved, and none when they are given up.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

is() {
    [[ $(bench get "$1") == "$2" ]]
}

lit() {
    [[ $(bench display) == "$1" ]]
}

# settings LINE_KEY: that row of "Options & Settings"
settings() {
    bench key phone
    until_shows "Feature List"
    bench key menu
    until_shows "Options & Settings"
    bench key ok "$1"
}

start_server
languages=$PHONE_ROOT/VelorDir/customerdata/lang
mkdir -p "$languages"
printf '%s\n' German NATIVE=Deutsch CODE=de "TEXT_YES=Ja" "TEXT_BRIGHTNESS=Helligkeit" >"$languages/german.txt"
start_phone 5308 LANG1FILE=german.txt
log_in 201
until_shows "Feature List"

# Cancel, and a call that takes the screen, forget a change.
settings line1
bench key line4 sk4 line1
until_shows "Display Call Timers  Yes"
bench key line4
until_shows "Display Call Timers  No"
server ring 201
until_shows "Incoming Call"
is PHNTIMERS 1 || fail "a change that was not saved is stored"
bench key sk1
until_shows "Active Call"
bench key sk4
settings line1
bench key line4 sk1
until_true is PHNTIMERS 0

# Levels show at once.
settings line3
bench key line1 right
until_true lit "backlight 7 contrast 8"
bench key sk4 line2 left left
until_true lit "backlight 6 contrast 6"
bench key sk1
until_true is NVCONTRAST 6

# The server hears of a classic ring.
bench key line3 sk1 down down
until_shows "Classic Tone 3"
bench key sk2
until_true is PERSONALWAV 3
until_server_says "201 < 0A 38 47"

bench key line4 down sk1
until_shows "Ja"
bench key sk2
until_shows "Helligkeit"

settings line2
bench key line3 line2
until_shows "New label"
bench key sk4 sk1 sk4 2 3 sk2
until_shows "Select button"
bench key phone
until_shows "Ad"

stop_phone
start_phone 5308 LANG1FILE=german.txt
until_shows "Ad"
until_true lit "backlight 6 contrast 6"
is PHNTIMERS 0 || fail "a saved choice is lost by a restart"
settings line2
bench key line4 sk1 phone
until_shows "Feature List"
! shows "Ad" || fail "the user's label has stayed"

# OPSTAT leaves only the log-out; the next user starts from the defaults.
bench set OPSTAT=001
bench key menu
until_shows "Log Out"
! shows "Options & Settings" || fail "OPSTAT hides nothing"
bench key ok sk1
until_server_says "201 < URQ"
until_shows "Enter Extension"
bench key sk2
log_in 202
until_true is PHNTIMERS 1
until_true is PERSONALWAV 9
