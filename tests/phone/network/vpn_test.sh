#!/bin/bash
# A phone at home: its settings, its registration and its calls come through a tunnel.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE
start_gateway
set_up "${TUNNEL[@]}" NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1 "media plain"
dumpcap -q -i sw0 -w "$scratch/wire.pcap" 2>"$scratch/dumpcap.log" &
switch_on
until_true has_tunnel
until_server_says "201 < 05 38 00 81"
stop_phone
