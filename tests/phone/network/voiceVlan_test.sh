#!/bin/bash
# The phone uses the voice VLAN that lldpd announces.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

lldpd -d -M 4 -I sw0 -O /dev/null 2>/run/lldpd.log &
until_true lldpcli configure med policy application voice tagged vlan 7 priority voice dscp 44
lldpcli resume
serve_dhcp sw0 5

name_vlan() {
    lldpcli configure med policy application voice tagged vlan "$1" priority voice dscp 44
    lldpcli update
}

switch_knows() {
    lldpcli show neighbors details | grep -F -- "$1"
}

# at_last COMMAND...: on a busy machine the switch may respond late, and the phone may restart for its VLAN
at_last() {
    kill -0 "$phone" || switch_on
    "$@"
}

# Adds a switch port for a VLAN. If the kernel has no VLAN devices, a second cable replaces the tag.
add_vlan() {
    ip link add link sw0 name "sw0.$1" up type vlan id "$1" 2>/dev/null || lay_cable "sw0.$1" "eth0.$1"
}

if ip link add link sw0 name probe type vlan id 1 2>/dev/null; then
    ip link delete probe
else
    echo "Skipped: frames with a tag, since this kernel has no VLAN devices"
    switch_on
    until_true at_last logged "There is no way into VLAN 7: Package not installed"  # the kernel's error message
    until_true is_started_at "10.5.0.*"
    expect_setting L2QVLAN 7
    expect_setting L2QSTAT 0
    stop_phone
fi

add_vlan 7
serve_dhcp sw0.7 7
switch_on
until_true at_last is_started_at "10.7.0.*"
expect_setting L2QVLAN 7
expect_setting L2QSTAT 1
expect_setting L2QAUD 5
expect_setting DSCPAUD 44
until_true switch_knows "Communication Device Endpoint (Class III)"
until_true switch_knows "$(bench get IPADD)"
until_true switch_knows "VLAN:         7"
until_true grep -F "The PC port is in VLAN 0 with priority 0, and kept out of VLAN 7" "$PHONE_ROOT/log"

# A phone in use restarts for another VLAN, in which no server responds.
add_vlan 8
bench set VLANTEST=10
name_vlan 8
until_true has L2QVLAN 8  # when the switch has announced it twice
until_restarts
grep DHCPRELEASE /run/dnsmasq.7 || fail "the address was not given back"
switch_on
until_shows "VLAN 8"
keep_picture boot-vlan
until_started
until_true is_started_at "10.5.0.*"
expect_setting L2QSTAT 0
expect_setting VLANLIST "8,0,*"
stop_phone
