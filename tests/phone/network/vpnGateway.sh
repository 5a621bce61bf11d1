# shellcheck shell=bash
# Runs a VPN gateway at the switch: strongSwan's charon, at 10.7.0.1. Servers at 192.168.50.2 may only be reached
# through it. Source this after network.sh.
#
#   serve_dhcp sw0 5
#   USER_PASSWORD=ad start_gateway
#   set_up "${TUNNEL[@]}"
GATEWAY=10.7.0.1
INSIDE=192.168.50.2
# shellcheck disable=SC2034
TUNNEL=(NVVPNMODE=1 NVSGIP=$GATEWAY NVVPNAUTHTYPE=4 NVIKEXCHGMODE=2 NVIKEPSK=groupsecret NVVPNUSER=anna NVVPNPSWD=sesam)
ip address add $GATEWAY/32 dev lo
ip address add $INSIDE/32 dev lo
sysctl -qw net.ipv4.ip_forward=1 # the phone tests its tunnel by the packets that come back

gateway() {
    swanctl "$@" -u "unix://$scratch/vici"
}

gateway_settings=$source_directory/tests/support/gatewaySettings.sh

# load_gateway: loads the settings in the environment, which gatewaySettings.sh lists
load_gateway() {
    "$gateway_settings" tunnel >"$scratch/swanctl.conf"
    gateway --load-all -f "$scratch/swanctl.conf" >"$scratch/swanctl.log" 2>&1 || fail "$(<"$scratch/swanctl.log")"
}

# start_gateway: starts the gateway with such settings
start_gateway() {
    "$gateway_settings" charon "$scratch" >"$scratch/strongswan.conf"
    rm -f "$scratch/vici"
    STRONGSWAN_CONF=$scratch/strongswan.conf /usr/lib/ipsec/charon >/dev/null 2>&1 &
    gateway_process=$!
    until_true test -S "$scratch/vici"
    load_gateway
}

# Simulates a power failure.
kill_gateway() {
    kill -KILL "$gateway_process"
    wait "$gateway_process" 2>/dev/null || true
    rm -f /run/charon.pid
    ip link delete ipsec0 2>/dev/null || true
}

# only_gateway_is ADDRESS: replaces the gateway by one at this address, with settings as for start_gateway
only_gateway_is() {
    kill_gateway
    ip address flush dev lo to 10.7.0.0/24
    ip address add "$1/32" dev lo
    start_gateway
}

has_tunnel() {
    gateway -l | grep INSTALLED
}

# Lists packets on the phone's cable that are in clear, except those of DHCP.
clear_packets() {
    tshark -r "$scratch/wire.pcap" -Y "ip && !dhcp && !isakmp && !udpencap && !esp" 2>/dev/null
}
