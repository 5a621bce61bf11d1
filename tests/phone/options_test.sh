#!/bin/bash
# The options in the menu take effect, and the next user gets the defaults.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/menu.sh"

lit() {
    [[ $(bench display) == "$1" ]]
}

start_server
write_language german.txt German NATIVE=Deutsch CODE=de TEXT_YES=Ja TEXT_BRIGHTNESS=Helligkeit
GIVEN=(LANG1FILE=german.txt UNNAMEDSTAT=0 CLEAR_EXTPSWD_ON_LOGOUT=1)
start_phone 5308 "${GIVEN[@]}"
log_in 201
until_logged_in 201

# Levels change immediately, and Cancel restores them.
settings line3 line1 right
until_true lit "backlight 7 contrast 8"
bench key sk4 line2 left left
until_true lit "backlight 6 contrast 6"
bench key sk1

# The server is notified of a classic ring.
bench key line3 sk1 down down sk2
until_true is PERSONALWAV 3
until_server_says "201 < 0A 38 47"

press line4 down sk1 "Ja"
press sk2 "Helligkeit"
press menu "Options & Settings"

# The DSP applies the equalisation: the default gain is 1.
settings line4 line2 line4 sk1
press phone "Feature List"
bench hook off
until_true audio_shows "earpiece gain: 2."
until_shows "Clear"
bench hook on
until_shows "Feature List"

relabel
press phone "Feature List"
until_shows "Jw"

stop_phone
start_phone 5308 "${GIVEN[@]}"
until_logged_in 201
until_shows "Jw"
until_true lit "backlight 6 contrast 6"
settings line2 line4 sk1
press phone "Feature List"
until_true lacks "Jw"

# With this OPSTAT, only the log-out is available.
bench set OPSTAT=001
open_menu
until_shows "Log Out"
lacks "Options & Settings" || fail "OPSTAT hides nothing"
choose "Log Out"
until_shows "Log Out again"
bench key sk1
until_server_says "201 < URQ"
log_in 202
until_true is PERSONALWAV 9
until_true is NVLANGUSER ""

# A changed VPN setting takes effect only after a restart, even if the user leaves the pages with another key.
bench set OPSTAT=111
bench set VPNPROC=2
until_logged_in 202
open_menu
choose "VPN Settings"
until_shows "Access Code:"
press 5 9 3 ok "VPN Vendor"
press down ok right "Auth. Type"
bench key menu phone
until_restarts
