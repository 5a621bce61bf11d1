#!/bin/bash
# A technician sets the call server in the craft menu, enables access for developers, and clears the phone.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
. "$(dirname "$0")/craft.sh"

# Lists the files that contain the name "Wmd".
kept_of_contact() {
    grep -rlaP "W\0?m\0?d" "$PHONE_ROOT/VelorDir"
}

start_server ""
server_address=$PHONE_SERVER
unset PHONE_SERVER

# Without a call server nobody can log in, until its address is entered.
start_phone 5311
until_shows "Enter Extension"
procedures
open_procedure 1 "Call Server"
bench key down down ok
until_shows "New address"
type_address "$server_address"
bench key sk1
until_shows "$server_address"
bench key sk4 sk4
until_restarts
start_phone 5311
log_in 201
until_logged_in 201

# With the factory's access code, nothing can be changed. With another code, it can.
procedures
open_procedure 4 "View Only"
bench key ok sk2
until_shows "Log to file"
bench key sk4 sk4
until_shows "Feature List"
bench set PROCPSWD=4711 >/dev/null
procedures 4711
open_procedure 4 "This option cannot be changed"
bench key down down down down down down ok sk1 sk4
until_shows "Feature List"
[[ $(bench get MCREGMODE) == 0 ]] || fail "signalling over TLS is still on"

# The phone restarts to change the use of the serial port.
bench permit serial 1 >/dev/null
procedures 4711
open_procedure 4 "Press Change"
bench key ok sk1 sk4
until_restarts
start_phone 5311
until_logged_in 201

# After the phone is cleared, no data of the user, the server and the access code is left.
bench key contacts
until_shows "Press New"
bench key sk1
until_shows "Use dialpad"
bench key 9 6 3 down 2 0 2 ok
until_shows Wmd
until_true kept_of_contact
certificates=$PHONE_ROOT/VelorDir/customerdata/certs
greetings=$PHONE_ROOT/VelorDir/customerdata/CCwave
mkdir -p "$certificates" "$greetings"
echo key >"$certificates/device.pem"
echo wave >"$greetings/5001_1.wav"
scripts=$PHONE_ROOT/VelorDir/nvdata/lastSettings.txt for_fast_start=$PHONE_ROOT/tmp/settings_backup.txt
echo "H235PSWD secret" | tee "$scripts" >"$for_fast_start"
procedures 4711
open_procedure 3 "Press Clear again"
bench key sk1
until_restarts
! kept_of_contact || fail "the contact is still there"
[[ ! -e $certificates ]] || fail "the certificates are still there"
[[ ! -e $greetings ]] || fail "the agent's greetings are still there"
[[ ! -e $scripts && ! -e $for_fast_start ]] || fail "the passwords of the last scripts are still there"
start_phone 5311 PROCSTAT=1
until_shows "Enter Extension"
[[ $(bench get NVMCIPADD) == 0.0.0.0 ]] || fail "the call server is still known"
procedures
until_true test "$(bench text | grep -c -E "ADDR|CLEAR|VIEW")" = 1
stop_phone
