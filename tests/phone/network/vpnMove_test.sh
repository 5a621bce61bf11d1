#!/bin/bash
# After the user has logged off, a phone at home gets another address from its router. The tunnel is built again from
# there. The phone keeps its address inside the tunnel, so that it does not restart.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"

# has_tunnel_from OUTSIDE INSIDE: returns whether there is a tunnel between these addresses
has_tunnel_from() {
    gateway -l | grep "remote .* @ $1.*\[$2\]"
}

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE
start_gateway
set_up "${TUNNEL[@]}" NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
until_logged_in 201
log_off
until_started
lent=$(bench get IPADD)

ip link set sw0 down
end_server "$dhcp_server"
sleep 5
serve_dhcp sw0 6 --dhcp-option=242,MCIPADD=$INSIDE
ip link set sw0 up
until_true has_tunnel_from 10.6.0. "$lent"
