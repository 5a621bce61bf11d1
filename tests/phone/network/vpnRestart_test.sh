#!/bin/bash
# Of two gateways one dies for good, first in the middle of a call, then while nobody is logged in: each time the phone
# takes the other one, which lends it another address, and nobody need touch it. The first one comes back elsewhere: only
# its name leads there. The phone also starts when only the second one is there, and waits for that if it must.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"
OTHER_GATEWAY=10.7.0.2
NEW_ADDRESS=10.7.0.3

echo "$GATEWAY gateway.example" >/run/hosts
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE --addn-hosts=/run/hosts
start_gateway
set_up "${TUNNEL[@]}" NVSGIP=gateway.example,$OTHER_GATEWAY NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
until_logged_in 201
bench hook off
type_digits 600
until_shows "Active Call"

LENT=10.99.1.5-10.99.1.20 only_gateway_is $OTHER_GATEWAY
until_true has_tunnel
bench hook on
until_logged_in 201
expect_setting IPADD "10.99.1.*"

log_off
until_shows "Enter Extension"
LENT=10.99.0.5-10.99.0.20 only_gateway_is $NEW_ADDRESS
echo "$NEW_ADDRESS gateway.example" >/run/hosts
kill -HUP "$dhcp_server"
within 150 has_tunnel
until_shows "Login" # at the server that it has found again
bench key sk1
log_in 201
until_logged_in 201
stop_phone

IKE_PROPOSALS=aes256-sha512-modp4096 LENT=10.99.1.5-10.99.1.20 only_gateway_is $OTHER_GATEWAY
switch_on
until_shows "VPN tunnel failure"
bench key sk2
until_shows "Back"
load_gateway
within 90 has_tunnel # the next try may have begun without it, and asks the dead gateway first
until_logged_in 201
stop_phone
