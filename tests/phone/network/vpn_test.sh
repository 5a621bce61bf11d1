#!/bin/bash
# The settings, registration and calls of a phone at home use a tunnel, and none of them is visible outside it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"
. "$(dirname "$0")/vpnGateway.sh"
. "$(dirname "$0")/fileServer.sh"

lay_cable sw0.8 eth0.8  # replaces a VLAN
ip address add 10.8.0.1/24 dev sw0.8
serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=$INSIDE
start_gateway
HTTP_AT=$INSIDE:80 HTTPS_AT=$INSIDE:443 serve_files
publish_settings "MCIPADD $INSIDE" "MSGNUM 77" "IPV6STAT 1" # for the last one, the phone sets up its network again
set_up "${TUNNEL[@]}" NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1 "media plain" "outside 700 $INSIDE 20000"
PHONE_IFACE=ipsec0 "$PHONE_BUILD/sound" echo $INSIDE 20000 0 0 &
dumpcap -q -i sw0 -i sw0.8 -w "$scratch/wire.pcap" 2>"$scratch/dumpcap.log" &
capture=$!
switch_on
until_true has_tunnel
until_logged_in 201
expect_setting MSGNUM 77
! logged "Lost contact with GK" || fail "its tunnel had to be mended at once"
expect_setting IPADD "10.99.0.*"
"${AT_PHONE[@]}" ip link set eth0.8 up
"${AT_PHONE[@]}" ip route add 10.8.0.1 dev eth0.8
"${AT_PHONE[@]}" ping -c 1 10.8.0.1  # must also be routed through the tunnel
keep_speaking 1
call_number 700
until_true hears 1 handset
go_on_hook
end_server $capture
[[ ! $(clear_packets) ]] || fail "in the clear: $(clear_packets | head)"
stop_phone
