#!/bin/bash
# DHCP answers wrongly at two starts: first without the site's options, which the phone remembers, then for somebody's router
# that lends an address of another network. It is given up a minute later, and not when its lease ends.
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

# When it asks again after a pulled cable, the server names a wrong router for a while: the call server lies behind the right one.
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
