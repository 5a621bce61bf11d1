#!/bin/bash
# The phone has a static address, which another device uses at first.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

set_up NVIPADD=10.9.0.2 NVNETMASK=255.255.255.0 NVGIPADD=10.9.0.1
ip address add 10.9.0.1/24 dev sw0
ip address add 10.9.0.2/24 dev sw0
switch_on
until_shows "Address conflict"
keep_picture boot-conflict
until_booted
until_shows "Address conflict"
phone_has_address 10.9.0.2 && fail "the phone uses the address all the same"
expect_setting IPADD 0.0.0.0

ip address delete 10.9.0.2/24 dev sw0
until_started
until_true is_started_at 10.9.0.2
ping -c1 -W5 10.9.0.2 || fail "the phone cannot be reached"
"${AT_PHONE[@]}" ip route | grep "default via 10.9.0.1" || fail "no way to the router"
stop_phone
