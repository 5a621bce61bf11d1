#!/bin/bash
# After a power failure, the phone starts before the servers, which it knows by name. It logs in without the DHCP and
# file servers, with the last known settings. When these servers start, the settings file has changed.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/fileServer.sh"

ip address add 10.5.0.254/24 dev sw0  # stays when the address of a server is deleted
serve_names() {
    dnsmasq --keep-in-foreground --conf-file=/dev/null --pid-file= --user=root --no-resolv --no-hosts --bind-interfaces \
        --listen-address=10.5.0.254 --address=/office.example/10.5.0.254 &
}

serve_dhcp_of_site() {
    dnsmasq --keep-in-foreground --conf-file=/dev/null --pid-file= --user=root --port=0 --no-ping --interface=sw0 \
        --dhcp-authoritative --dhcp-leasefile=/run/leases --dhcp-range=10.5.0.10,10.5.0.20,255.255.255.0,10m \
        --dhcp-option=option:dns-server,10.5.0.254 --dhcp-option=242,HTTPSRVR=files.office.example &
    dhcp_server=$!
}

set_up NVREUSETIME=15
serve_names
serve_dhcp_of_site
serve_files
publish_settings "MCIPADD calls.office.example" "MSGNUM 77"
SERVER_ADDRESS=10.5.0.254 start_other_server 1
switch_on
log_in 201
until_logged_in 201
stop_phone

end_server "$dhcp_server"
file_server=$(<"$scratch/pid")
kill "$file_server"
switch_on
until_server_says "201 < 05 38 00 81"
expect_setting MSGNUM 77

# The phone restarts to apply the new settings, but not during a call.
server ring 201
until_shows "Incoming Call"
publish_settings "MCIPADD calls.office.example" "MSGNUM 78"
serve_files
serve_dhcp_of_site
forget_requests
until_true was_asked "53x1Hupgrade.txt 200"
sleep 5
! grep "Restart:" "$PHONE_ROOT/log" || fail "the phone restarts while it rings"
bench hook off
until_shows "Active Call"
bench hook on
until_restarts
grep "has other settings for the phone" "$PHONE_ROOT/log"
switch_on
until_server_says "201 < 05 38 00 81"
expect_setting MSGNUM 78
stop_phone
