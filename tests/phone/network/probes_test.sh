#!/bin/bash
# During a call, the server makes the phone ping and trace a host three hops away. Then the user tests the network
# quality.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"

# behind NAMESPACE COMMAND...: runs the command in this network namespace
behind() {
    nsenter "--net=/run/netns/$1" "${@:2}"
}

# The switch is the first router, 10.6.0.2 is the second, and 10.7.0.2 is the host.
ip netns add router
ip netns add host
ip link add up0 up type veth peer name down0 netns router
behind router ip link add up0 up type veth peer name down0 netns host
ip address add 10.6.0.1/24 dev up0
behind router ip address add 10.7.0.1/24 dev up0
for hop in "router 6" "host 7"; do
    read -r name net <<<"$hop"
    behind "$name" ip link set down0 up
    behind "$name" ip address add "10.$net.0.2/24" dev down0
    behind "$name" ip route add default via "10.$net.0.1"
    behind "$name" sysctl -q net.ipv4.ip_forward=1 net.ipv4.icmp_ratelimit=0
done
sysctl -q net.ipv4.ip_forward=1 net.ipv4.icmp_ratelimit=0
ip route add 10.7.0.0/24 via 10.6.0.2
behind router nft "add table ip t; add chain ip t own { type filter hook output priority 0; }" \
    "; add chain ip t through { type filter hook forward priority 0; }"

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
log_in_at_switch "ttl 10"
call_number 601
until_true audio_shows "codec: pcmu"

server ping 201 10.7.0.2 3
until_server_says "201 < ping 10.7.0.2: 3 of 3"
server trace 201 10.7.0.2
until_server_says "201 < hop 1 10.5.0.1"
until_server_says "201 < hop 2 10.6.0.2"
until_server_says "201 < last hop 3 10.7.0.2"

behind router nft add rule ip t own icmp type time-exceeded drop
behind router nft add rule ip t through icmp type echo-request numgen inc mod 3 == 0 drop
server ping 201 10.7.0.2 3
until_server_says "201 < ping 10.7.0.2: 2 of 3"
server trace 201 10.7.0.2
until_server_says "201 < hop 2 0.0.0.0"
until_server_says "201 < last hop 3 10.7.0.2"

behind router nft add rule ip t through drop
server ping 201 10.7.0.2 2
until_server_says "201 < ping failed"
until_server_says "201 < RRQ keepalive"
until_true sounds handset  # the call has continued
bench hook on
until_true audio_shows "path: none"

# The user's own test measures how many packets a router drops.
behind router nft "flush chain ip t through; add rule ip t through udp dport 7 numgen inc mod 10 < 2 drop"
behind host socat -b 172 UDP4-LISTEN:7 PIPE &  # the pipe is read packet by packet
until_true eval "behind host ss -Hlu | grep ."
bench set QTESTRESPONDER=nobody.example
bench key menu
until_shows "Network Information"
bench key line2
until_shows QTEST
bench key sk1
until_shows "No data"
bench set QTESTRESPONDER=10.7.0.2
until_shows QTEST
bench key sk1
until_true eval 'bench text | grep -E "Packet loss +(19|2[01])%"'
keep_picture quality-test
bench key right
until_shows "$(bench get IPADD)"
bench key down
until_shows 255.255.255.0
for tab in "L3 Audio" "PC Ethernet" "Phone SN"; do
    keep_picture "before-$tab"
    bench key right
    until_shows "$tab"
done
keep_picture miscellaneous
stop_phone
