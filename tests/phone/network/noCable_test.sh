#!/bin/bash
# The phone starts without a cable, and without the programs for DHCP and 802.1X.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

mkdir /run/programs
ln -s "$(command -v setpriv)" "$(command -v env)" /run/programs
set_up DOT1XSTAT=1
ip link set sw0 down
switch_on PATH=/run/programs
until_shows "No Ethernet"
shows "* to program" || fail "the boot screen does not offer the craft menu"
keep_picture boot-no-ethernet
until_shows "Waiting..."
until_shows "No Ethernet"
until_true logged "The 802.1X supplicant does not answer"

ip link set sw0 up
serve_dhcp sw0 5
until_started
until_true logged "The DHCP client udhcpc does not run"
ln -s "$(command -v udhcpc)" /run/programs
until_true is_started_at "10.5.0.*"
stop_phone
