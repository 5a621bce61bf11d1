#!/bin/bash
# IPv6 with router advertisements, and with the DHCPv6 server that they announce.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

# The vendor option contains a vendor's number and suboption 242 with "MCIPADD=2001:db8::9".
VENDOR_OPTION=option6:17,00:00:7e:d9:00:f2:00:13:4d:43:49:50:41:44:44:3d:32:30:30:31:3a:64:62:38:3a:3a:39
ip address add 2001:db8:5::1/64 dev sw0 nodad

# start_with RANGE: starts a phone and a server with this IPv6 range
start_with() {
    serve_dhcp sw0 5 --enable-ra --dhcp-range="$1" --dhcp-option="$VENDOR_OPTION" \
        --dhcp-option="option6:dns-server,[2001:db8:5::53]" --dhcp-option=option6:domain-search,six.example
    switch_on
    until_started
}

end_both() {
    stop_phone
    end_server "$dhcp_server"
}

set_up NVIPV6STAT=1 NVDHCPSTAT=2
ip address add fd05::1/64 dev sw0 nodad
start_with fd05::,ra-only
until_true has IPADDV6STR fd05::ff:fe00:17
keep_picture ipv6
expect_setting IPADD 0.0.0.0
expect_setting IPADDV6LLSTR fe80::ff:fe00:17
expect_setting GIPADDV6STR "fe80::*"
expect_setting IPV6PREFIX fd05::
grep -E "DHCP(DISCOVER|SOLICIT|INFORMATION)" /run/dnsmasq.5 && fail "the phone has asked a server"
"${AT_PHONE[@]}" ip address add 2001:db8:6::17/64 dev eth0  # as if there were another router
sleep 2
expect_setting IPADDV6STR fd05::ff:fe00:17
end_both

start_with 2001:db8:5::,ra-stateless
until_true has MCIPADD 2001:db8::9
until_true has DNSSRVR 2001:db8:5::53
expect_setting IPADDV6STR 2001:db8:5::ff:fe00:17
bench set NVDHCPSTAT=3
end_both

start_with 2001:db8:5::77,2001:db8:5::77,64,10m
until_true has IPADDV6STR 2001:db8:5::77
until_true has IPADD "10.5.0.*"
until_true has DNSSRVR 10.5.0.1,2001:db8:5::53
expect_setting DOMAIN six.example
expect_setting MCIPADD 2001:db8::9
ping -c1 -W5 2001:db8:5::77 || fail "the phone cannot be reached"
end_both
