#!/bin/bash
# A VPN is configured with the phone's keys, first with a wrong secret. The user corrects it from the error screen.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/../craft.sh"
. "$(dirname "$0")/vpnGateway.sh"

# type_value ROW KEYS [KEYS]: enters a value with multi-tap. The second KEYS follow after a pause, since they begin with
# the same key as the last character.
# shellcheck disable=SC2086
type_value() {
    for _ in $(seq "$1"); do bench key down; done
    bench key ok
    until_shows "New setting"
    bench key $2
    [[ ! ${3:-} ]] || { sleep 2 && bench key $3; }
    bench key ok
    until_shows "Change"
}

go_on() {
    bench key right
    until_shows "$1"
}

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=$INSIDE
IKE_SECRET=ad USER_PASSWORD=ad start_gateway
set_up VPNPROC=2
switch_on
until_started
procedures
for _ in {1..20}; do bench key down; done
bench key ok
until_shows "VPN Vendor"
bench key ok
type_value 2 "1 0 0 1 1 7 7 7 7 7 1 1 0 0 1 1" 1
go_on "Auth. Type"
until shows "PSK with XAUTH" >/dev/null; do bench key ok; done
go_on "VPN User:"
type_value 2 "2 6 6" "6 6 2"
go_on "User Password:"
type_value 0 "2 3"
go_on "Pre-Shared Key"
type_value 2 2
go_on "IKE Xchg Mode"
bench key down ok
go_on "Protected Network"
go_on "IKE Over TCP"
go_on "VPN Settings"
keep_picture vpn-summary
bench key sk4
until_shows "Start"
bench key sk4
until_restarts

switch_on
until_shows "VPN tunnel failure"
bench key sk2
until_shows "Program"
bench key sk2
until_shows "Access Code"
bench key 5 9 3 "#"
until_shows "VPN Vendor"
for page in "Auth. Type" "VPN User:" "User Password:" "Pre-Shared Key"; do go_on "$page"; done
type_value 2 "2 3"
go_on "IKE Phase 1"
for page in "Pre-Shared Key" "User Password:" "VPN User:" "Auth. Type" "VPN Vendor"; do
    bench key left
    until_shows "$page"
done
bench key sk4
until_restarts
switch_on
until_true has_tunnel
stop_phone
