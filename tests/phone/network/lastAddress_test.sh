#!/bin/bash
# If there is no DHCP server at startup, the phone uses its last address and the servers that came with it, unless
# another device has the address now.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"

set_up NVREUSETIME=15
serve_dhcp sw0 5 --domain=office.example --dhcp-option=242,MCIPADD=10.5.0.1
switch_on
until_started
SERVER_ADDRESS=10.5.0.1 start_other_server 1
log_in 201
until_server_says "201 < 05 38 00 81"
address=$(bench get IPADD)
stop_phone

end_server "$dhcp_server"
switch_on
until_server_says "201 < RRQ"
expect_setting IPADD "$address"
expect_setting GIPADD 10.5.0.1
expect_setting DNSSRVR 10.5.0.1
expect_setting DOMAIN office.example
logged "No DHCP server answers" || fail "nobody can tell where the address comes from"
stop_phone

ip address add "$address/32" dev sw0
switch_on
until_true logged "somebody else has its last address"
expect_setting IPADD 0.0.0.0
