#!/bin/bash
# The phone gets its address, options and name servers from dnsmasq. The cable is unplugged, and plugged into another
# network.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

was_renewed() {
    (($(grep -c DHCPACK /run/dnsmasq.5) > 1))
}

ip address add 10.1.1.8/32 dev lo  # the file server refuses connections immediately
switch_on
until_shows "DHCP: "
keep_picture dhcp-waiting
serve_dhcp sw0 5 --domain=office.example --dhcp-option=option:dns-server,10.5.0.1,10.5.0.2 \
    --dhcp-option=43,"HTTPSRVR=10.1.1.9,TLSSRVR=10.1.1.8" \
    --dhcp-option=242,"MCIPADD=10.1.1.1,10.1.1.2,HTTPSRVR=files.office.example,VLANTEST=44"
until_started
until_true is_started_at "10.5.0.*"
keep_picture dhcp-started
logged "The link to the network is down" && fail "the phone complains of a link that is up"
address=$(bench get IPADD)
phone_has_address "$address/24" || fail "the interface does not have $address"
"${AT_PHONE[@]}" ip route | grep "default via 10.5.0.1" || fail "no way to the router"
ping -c1 -W5 "$address" || fail "the phone cannot be reached"
expect_setting NETMASK 255.255.255.0
expect_setting GIPADD 10.5.0.1
expect_setting DNSSRVR 10.5.0.1,10.5.0.2
expect_setting DOMAIN office.example
expect_setting MCIPADD 10.1.1.1,10.1.1.2
expect_setting HTTPSRVR files.office.example
expect_setting TLSSRVR 10.1.1.8
expect_setting VLANTEST 44
[[ $(<"$PHONE_ROOT/etc/resolv.conf") == $'search office.example\nnameserver 10.5.0.1\nnameserver 10.5.0.2' ]] ||
    fail "the resolver file says: $(<"$PHONE_ROOT/etc/resolv.conf")"

# With the same cable, the lease is renewed. Settings that have changed since must not be overwritten.
bench set MCIPADD=10.7.7.7
ip link set sw0 down
until_shows "No Ethernet"
keep_picture no-ethernet
expect_setting CURRPHY1STAT 0
expect_setting IPADD "$address"
ip link set sw0 up
until_true is_started_at "$address"
until_true was_renewed
expect_setting MCIPADD 10.7.7.7

ip link set sw0 down
until_shows "No Ethernet"
end_server "$dhcp_server"
ip link set sw0 up
sleep 9  # the client has given up by then, but the lease is still valid
expect_setting IPADD "$address"
serve_dhcp sw0 6 --dhcp-option=242,MCIPADD=10.6.6.6
until_restarts
switch_on
until_true is_started_at "10.6.0.*"
expect_setting GIPADD 10.6.0.1
expect_setting MCIPADD 10.6.6.6
phone_has_address "$address" && fail "the interface still has $address"

stop_phone
until_true grep DHCPRELEASE /run/dnsmasq.6
