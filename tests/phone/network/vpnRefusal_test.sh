#!/bin/bash
# The gateway of a phone at home fails, and the other one does not know the user. Without any key press, the phone tries
# the other gateway only once, and reconnects as soon as its own is available.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"
OTHER_GATEWAY=10.7.0.2

refusals() {
    grep -c "error 37" "$PHONE_ROOT/log"
}

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE
start_gateway
set_up "${TUNNEL[@]}" NVSGIP=$GATEWAY,$OTHER_GATEWAY NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
until_logged_in 201

USER_PASSWORD=ad only_gateway_is $OTHER_GATEWAY
within 120 refusals
sleep 25 # long enough for another round
(($(refusals) == 1)) || fail "it is asked $(refusals) times"
only_gateway_is $GATEWAY
until_true has_tunnel
until_logged_in 201
stop_phone
