#!/bin/bash
# 802.1X with EAP-MD5 and hostapd on a wired port: the phone prompts for the password, is rejected, prompts again and is
# accepted.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/authenticator.sh"

# type_password KEY...: leaves the user name unchanged
type_password() {
    bench key sk2
    until_true shows_no Bksp
    bench key "$@" sk2
}

shows_no() {
    ! shows "$1"
}

set_up DOT1XSTAT=1 DOT1XID=phone17 DOT1XWAIT=1
serve_dhcp sw0 5
start_authenticator
switch_on
until_shows "Password"
shows phone17 || fail "the name is not offered"
keep_picture dot1x-question
type_password 2 3  # "ad"
until_shows "Not accepted"
keep_picture dot1x-refused
until_true logged "the network refuses the phone"
is_authorised && fail "the switch takes any password"
grep DHCPDISCOVER /run/dnsmasq.5 && fail "the phone has not waited for its log-in"

# After a rejection, the switch ignores the phone for a minute. A new switch does not.
end_server "$authenticator"
start_authenticator
type_password 2 3 4
until_true is_authorised
until_started
until_true is_started_at "10.5.0.*"

# After the cable was unplugged, and at the next startup, there is no prompt.
ip link set sw0 down
until_shows "No Ethernet"
end_server "$authenticator"
ip link set sw0 up
start_authenticator
until_true is_authorised
stop_phone
grep -E "phone17|adg" -r "$PHONE_ROOT/log" "$PHONE_ROOT/VelorDir/application/LogFiles" && fail "the account is in a log"
end_server "$authenticator"
start_authenticator
switch_on
until_true is_authorised
until_started
stop_phone
