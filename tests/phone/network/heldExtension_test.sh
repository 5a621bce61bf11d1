#!/bin/bash
# After a power failure, the phone gets another address by DHCP. Its call server still has the old registration, and
# rejects the new one. The phone registers soon after the old registration has expired.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
log_in_at_switch "ttl 60"
ip link set sw0 down
kill -KILL "$phone"
wait "$phone" || true
"${AT_PHONE[@]}" ip address flush dev eth0  # otherwise the kernel would still close the connection
end_server "$dhcp_server"
rm /run/leases.5
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1 --dhcp-host=02:00:00:00:00:17,10.5.0.33
ip link set sw0 up
switch_on
until_server_says "201 > RRJ in use"
until_shows "Extension in Use"
until_true server_says "201 > RCF login"
until_shows "Feature List"
stop_phone
