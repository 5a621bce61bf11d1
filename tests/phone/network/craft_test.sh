#!/bin/bash
# The craft menu of a phone with its own network: 802.1X is switched on and off without a restart, the log server
# receives events up to the chosen level, and a static address is used until it is cleared.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../craft.sh"
. "$(dirname "$0")/authenticator.sh"

cat >/run/rsyslog.conf <<END
module(load="imudp")
input(type="imudp" port="514")
*.* /run/messages
END

supplicant_is_gone() {
    ! pgrep -x wpa_supplicant
}

# enter NUMBER ADDRESS: changes the row of ADDR below this many others
enter() {
    for _ in $(seq "$1"); do bench key down; done
    bench key ok
    until_shows "New address"
    type_address "$2"
    bench key sk1
    until_shows "Select address"
}

set_up DOT1XID=phone17 DOT1XPSWD=adg
serve_dhcp sw0 5
start_authenticator
rsyslogd -n -f /run/rsyslog.conf -i /run/rsyslog.pid &
switch_on
until_started
is_authorised && fail "802.1X is off, and the switch lets the phone in"

procedures
open_procedure 0 "Supplicant"
bench key right sk1
until_true is_authorised
open_procedure 0 "Supplicant"
bench key left sk1
until_true supplicant_is_gone

bench set LOGSRVR=10.5.0.1
open_procedure 8 "Log"
bench key left left sk1
expect_setting NVLOGSTAT 7
open_procedure 0 "Log"
until_true grep "User entered Craft LOG" /run/messages
bench key sk4 sk4

procedures
open_procedure 1 "Select address"
enter 0 10.5.0.77
enter 4 10.5.0.1
enter 2 255.255.255.0
bench key sk4 sk4
until_restarts
switch_on
until_true is_started_at 10.5.0.77
ping -c1 -W5 10.5.0.77 || fail "the phone cannot be reached"
"${AT_PHONE[@]}" ip route | grep "default via 10.5.0.1" || fail "no way to the router"

procedures
open_procedure 1 "Select address"
enter 0 0.0.0.0
bench key sk4 sk4
until_restarts
switch_on
until_true is_started_at "10.5.0.1?"
stop_phone
