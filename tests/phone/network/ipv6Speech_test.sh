#!/bin/bash
# A phone that speaks both versions of IP talks to a far end of either.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"

ip address add 2001:db8:5::1/64 dev sw0 nodad
set_up NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234 NVIPV6STAT=1 NVDHCPSTAT=3
serve_dhcp sw0 5 --enable-ra --dhcp-range=2001:db8:5::77,2001:db8:5::77,64,10m --dhcp-option=242,MCIPADD=10.5.0.1
SERVER_ADDRESS=10.5.0.1 start_other_server 1 "media srtp"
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
