#!/bin/bash
# How a phone at home handles a dead gateway, a wrong password, a gateway that has lost its state and a crash of the
# packet hook. Nothing may be sent outside the tunnel during that time.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"
PROBE_EVERY_SECOND_AND_SEARCH_FOR_5=28888002000100010005

until_asked_for_password() { # the user name is already filled in
    until_shows "VPN username"
    bench key sk3
    until_shows "VPN password"
}

# type_name_and_password KEYS...: clears the stored password first
type_name_and_password() {
    until_asked_for_password
    ! shows "****" || bench key sk1
    until_true eval '! shows "****"'
    bench key "$@"
    bench key sk3
}

# Requests the hook state, to check that the phone can be reached.
answers_server() {
    lines_heard[1]=$(wc -l <"$scratch/server1.log")
    "$PHONE_BUILD/callserver" --ask "$scratch/server1.door" send 201 88 && sleep 0.5 && server_says "201 < 05 38 00 81"
}

until_reached() {
    within 90 answers_server
}

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE
USER_PASSWORD=ad start_gateway
set_up "${TUNNEL[@]}" NVSGIP=10.5.0.99,$GATEWAY NVVPNPSWDTYPE=2 NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
type_name_and_password 9
until_shows "VPN tunnel setup"
until_shows "VPN authentication failed"
keep_picture vpn-wrong-password
bench key sk2
type_name_and_password 2 3
until_logged_in 201
dumpcap -q -i sw0 -w "$scratch/wire.pcap" 2>"$scratch/dumpcap.log" &
capture=$!
server nsd 201 $PROBE_EVERY_SECOND_AND_SEARCH_FOR_5
until_reached

kill -KILL "$(pidof vpnd)"
until_reached

kill_gateway
USER_PASSWORD=ad start_gateway
until_reached

log_off
until_shows "Sleep"
bench key sk4
until_shows "VPN tunnel terminated"
until_true eval '! has_tunnel'
USER_PASSWORD=gd load_gateway
bench key 5
until_shows "Activate"
[[ $(bench display) == "backlight 6 "* ]] || fail "the display is not as bright as the user has chosen"
bench key sk1
until_shows "VPN authentication failed"
USER_PASSWORD=ad load_gateway # the server had the wrong password, so the user confirms the stored one
bench key sk2
until_shows "VPN username"
bench key sk3
until_shows "****"
bench key sk4
until_true has_tunnel

# The company changes the user's password while no user is logged in.
USER_PASSWORD=adg load_gateway
gateway --terminate --ike phone
until_shows "VPN authentication failed"
(($(grep -c "error 37" "$PHONE_ROOT/log") == 3)) || fail "it has given the old one again"
bench key sk2
until_asked_for_password
until_shows "****"
bench key 2 3 4 # replaces the old one, which was not cleared
until_shows Bksp
bench key sk3
until_true has_tunnel
end_server $capture
clear_packets >"$scratch/clear"
[[ ! -s $scratch/clear ]] || fail "in the clear: $(head "$scratch/clear")"
stop_phone
