#!/bin/bash
# A dual-stack phone calls an IPv4 and an IPv6 far end. Its call server has a link-local address.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"

# The vendor option contains a vendor's number and suboption 242 with "MCIPADD=fe80::9".
VENDOR_OPTION=option6:17,00:00:7e:d9:00:f2:00:0f:4d:43:49:50:41:44:44:3d:66:65:38:30:3a:3a:39
ip address add 2001:db8:5::1/64 dev sw0 nodad
ip address add fe80::9/64 dev sw0 nodad
set_up NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234 NVIPV6STAT=1 NVDHCPSTAT=3
serve_dhcp sw0 5 --enable-ra --dhcp-range=2001:db8:5::77,2001:db8:5::77,64,10m --dhcp-option="$VENDOR_OPTION"
PHONE_HOST=namespace SERVER_ADDRESS=fe80::9%sw0 start_other_server 1 "media srtp" "features 6 17"
switch_on
until_logged_in 201

for far_end in 2001:db8:5::1 10.5.0.1; do
    PHONE_IFACE=sw0 "$PHONE_BUILD/sound" echo $far_end 20000 0 0 &
    server outside 700 $far_end 20000
    keep_speaking 1
    call_number 700
    until_true hears 1 handset
    go_on_hook
done
