#!/bin/bash
# A phone that nobody answers in its voice VLAN starts without a tag. It hears no call server there, and so moves to its VLAN
# once that has a DHCP server. A second cable stands in for the tag.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

set_up NVL2QVLAN=7 NVVLANTEST=5
lay_cable sw0.7 eth0.7
serve_dhcp sw0 5
switch_on
until_true is_started_at "10.5.0.*"
serve_dhcp sw0.7 7
within 60 grep -F "VLAN 7 has an address for the phone by now" "$PHONE_ROOT/log"
until_restarts
switch_on
until_true is_started_at "10.7.0.*"
stop_phone
