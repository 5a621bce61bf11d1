#!/bin/bash
# DHCP returns wrong data at two startups: first without the site's options, which the phone remembers, and then from a
# private router with an address in another network. The phone gives that address up after a minute, not when the lease
# ends.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"

uses_router() {
    "${AT_PHONE[@]}" ip route | grep "default via $1 "
}

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
log_in_at_switch
stop_phone
end_server "$dhcp_server"

serve_dhcp sw0 5
switch_on
until_logged_in 201
stop_phone
end_server "$dhcp_server"

serve_dhcp sw0 6
switch_on
until_true has IPADD "10.6.0.*"
end_server "$dhcp_server"
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
until_restarts
switch_on
until_logged_in 201
stop_phone

# When the phone renews its lease after the cable was unplugged, the server announces a wrong router for a while. The
# call server is behind the right one.
ip address add 10.8.0.1/32 dev lo
SERVER_ADDRESS=10.8.0.1 start_other_server 2
end_server "$dhcp_server"
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.8.0.1
switch_on
SERVER=2 until_logged_in 201
end_server "$dhcp_server"
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.8.0.1 --dhcp-option=option:router,10.5.0.99
ip link set sw0 down
sleep 1
ip link set sw0 up
until_true uses_router 10.5.0.99
end_server "$dhcp_server"
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.8.0.1
within 180 uses_router 10.5.0.1
SERVER=2 until_logged_in 201
stop_phone
