#!/bin/bash
# Users other than the owner: a guest, a user of another server, and anyone while no user is logged in.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/menu.sh"

# log_in_at_mode EXTENSION [KEY]: uses the login form for visiting users
log_in_at_mode() {
    log_in "$1"
    until_shows "Login Mode: Default"
    bench key "${@:2}" ok
}

start_server
log_in_phone 1 5311 GUESTLOGINSTAT=1
until_shows "Feature List"
press contacts "Press New"
press sk1 "Use dialpad"
bench key 9 6 3 down 2 0 2 ok
until_shows Wmd
bench key phone menu
choose "Guest Login"
log_in 202
until_shows "Duration: 2 hours"
bench key ok
until_server_says "201 < URQ"
until_logged_in 202
press contacts "Press New"
bench key phone menu
choose "Log Out"
until_shows "Log Out again"
bench key sk1
until_logged_in 201
bench key contacts
until_shows Wmd

# The server rejects the visitor once. A password alone is not a login, and does not delete the visitor's data.
server next rrq reject 12
server close 201 reset
until_shows "Login Error"
press sk1 "Enter Extension"
bench key sk2 # the extension is still filled in
press ok "Enter Password"
type_digits 1234
bench key ok
until_server_says "unnamed < 05 38 00 81"
until_shows Login
bench key sk1
log_in 201
until_logged_in 201
bench key contacts
until_shows Wmd
stop_phone

# Three servers are asked at the same time: the first is unavailable, the second does not know the visitor, and the
# visitor's own responds late.
start_other_server 2
start_other_server 3 "user 777 1234 Visitor"
SERVER=3 server silent on
at_phone 2
start_phone 5341 "VUMCIPADD=$block.4,$block.2,$block.3"
log_in_at_mode 777 right
SERVER=2 until_server_says "777 > GRJ"
SERVER=2 until_server_says "777 > GRJ"
SERVER=3 server silent off
SERVER=3 until_logged_in 777

log_off
until_shows "Enter Extension"
bench key sk2 ok ok ok # without an extension, as the phone does automatically after a minute
until_server_says "unnamed < 05 38 00 81"
until_shows Login
bench key sk1
log_in_at_mode 203
until_server_says "unnamed < URQ"
until_logged_in 203
