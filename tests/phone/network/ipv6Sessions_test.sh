#!/bin/bash
# A dual-stack phone with an IPv4 and an IPv6 call server, and an IPv6-only phone.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/sessions.sh"

# The vendor option contains a vendor's number and suboption 242 with "MCIPADD=2001:db8:5::1".
VENDOR_OPTION=option6:17,00:00:7e:d9:00:f2:00:15:4d:43:49:50:41:44:44:3d:32:30:30:31:3a:64:62:38:3a:35:3a:3a:31
IPV6=(--enable-ra "--dhcp-range=2001:db8:5::77,2001:db8:5::77,64,10m")
ip address add 2001:db8:5::1/64 dev sw0 nodad

set_up NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234 NVIPV6STAT=1 NVDHCPSTAT=3
serve_dhcp sw0 5 "${IPV6[@]}" --dhcp-option=242,MCIPADD=10.5.0.1
serve 10.5.0.1
session "profile exchange" "tts off"
session "profile password" "tts on" "features 6 17"
kill_server
end_server "$dhcp_server"
rm "$PHONE_ROOT/run/dhclient6.leases" # otherwise the phone confirms the old lease, and does not get the new options

serve_dhcp sw0 5 "${IPV6[@]}" --dhcp-option="$VENDOR_OPTION"
serve 2001:db8:5::1
session "profile exchange" "tts on" "features 6 17"
set_up NVDHCPSTAT=2
session "profile password" "tts off"
session "$TLS" "tts on"
