#!/bin/bash
# One of two gateways fails permanently, first during a call, then while no user is logged in. Each time the phone
# automatically switches to the other one, which assigns it another address. The first gateway returns at a new address,
# which the phone can only find by name. The phone also starts if only the second gateway is available, and waits for it
# if necessary.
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
until_shows "Login" # at the server that the phone has found again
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
within 90 has_tunnel # the next attempt may have begun too early, and tries the dead gateway first
until_logged_in 201
stop_phone
