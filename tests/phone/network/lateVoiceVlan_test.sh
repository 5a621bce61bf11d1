#!/bin/bash
# If no server responds in the voice VLAN, the phone starts untagged. As it finds no call server there, it moves to its
# VLAN when that has a DHCP server, or a router for a phone without IPv4. A second cable replaces the VLAN tag.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

# serve PORT N: runs a DHCP server and router for network N
serve() {
    ip -6 address replace "2001:db8:$2::1/64" dev "$1" nodad
    serve_dhcp "$1" "$2" --enable-ra --dhcp-range="2001:db8:$2::,ra-only"
}

# is_started_in N: returns whether the phone has an address in network N
is_started_in() {
    is_started && { has IPADD "10.$1.0.*" || has IPADDV6STR "2001:db8:$1:*"; }
}

lay_cable sw0.7 eth0.7
serve sw0 5
for versions in "NVDHCPSTAT=1 NVIPV6STAT=0" "NVDHCPSTAT=2 NVIPV6STAT=1"; do
    # shellcheck disable=SC2086
    set_up $versions NVL2QVLAN=7 NVVLANTEST=5
    switch_on
    until_true is_started_in 5
    serve sw0.7 7
    until_true grep -F "VLAN 7 has an address for the phone by now" "$PHONE_ROOT/log"
    until_restarts
    switch_on
    until_true is_started_in 7
    stop_phone
    end_server "$dhcp_server"
done
