#!/bin/bash
# A gateway dies for good in the middle of a call: the phone soon restarts, and takes the other one. That one knows no
# phone yet, and whoever has looked at the phone meanwhile has gone.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"
OTHER_GATEWAY=10.7.0.2
PROBE_AFTER_8_SECONDS=28888008000100010005
ip address add $OTHER_GATEWAY/32 dev lo

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE
start_gateway
set_up "${TUNNEL[@]}" NVSGIP=$GATEWAY,$OTHER_GATEWAY NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
until_logged_in 201
server nsd 201 $PROBE_AFTER_8_SECONDS
bench hook off
type_digits 600
until_shows "Active Call"
kill_gateway
ip address delete $GATEWAY/32 dev lo

within 90 shows "Restarting..."
until_restarts
logged "Failed to Resetup tunnel" || fail "it restarts for another reason"
IKE_PROPOSALS=aes256-sha512-modp4096 start_gateway
switch_on
until_shows "VPN tunnel failure"
bench key sk2
until_shows "Back"
load_gateway
within 180 has_tunnel  # the next try may have begun without it, and asks the dead gateway first
until_logged_in 201
logged "Gateway 2 :$OTHER_GATEWAY" || fail "another gateway"
stop_phone
