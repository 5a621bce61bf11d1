#!/bin/bash
# DHCP answers wrongly at two starts: first without the site's options, which the phone remembers, then for somebody's router
# that lends an address of another network. It is given up a minute later, and not when its lease ends.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"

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
