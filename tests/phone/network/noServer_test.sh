#!/bin/bash
# No server responds: the phone shows that, starts anyway, and uses the address that it gets later. The server then
# sends several invalid options, and the switch sends malformed frames.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

switch_on
until_shows "DHCP: "
bench key '*'
until_shows "Access Code"
bench key 1 2
until_shows "**"
keep_picture access-code
bench key sk4
until_shows "DHCP: "
until_started
keep_picture no-address
until_true logged "starts without an address"
bench key 2 0 1 ok 1 ok
until_shows "DHCP: Waiting..."

hexadecimal() {
    printf '%b' "$1" | od -An -v -tx1 | xargs | tr ' ' ':'
}
serve_dhcp sw0 5 \
    --dhcp-option=43,"$(hexadecimal '\x01\xff\x80=\x00HTTPSRVR=10.6.6.6')" \
    --dhcp-option=242,"$(hexadecimal 'MCIPADD=$(reboot),DOMAIN=a\\b,VLANTEST=99999,NOTHING=1,TLSSRVR=10.1.1.8,A=1=2')" \
    --dhcp-option=option:domain-name,"office;reboot"
ip address add 10.1.1.8/32 dev lo  # this file server refuses connections immediately
until_true is_started_at "10.5.0.*"
expect_setting TLSSRVR 10.1.1.8
expect_setting MCIPADD 0.0.0.0
expect_setting HTTPSRVR 0.0.0.0
expect_setting DOMAIN ""
expect_setting VLANTEST 60
for text in "not set: MCIPADD" "not set: VLANTEST" "not set: NOTHING" "Bad option format" "a domain that is none"; do
    until_true logged "$text"
done

# send_lldp DIGITS: sends a frame with this content after the Ethernet header
send_lldp() {
    perl -e 'socket(my $raw, 17, 3, 0) or die $!;
             send($raw, pack("H*", "0180c200000e02000000000188cc$ARGV[1]"), 0, pack("S x2 i x12", 17, $ARGV[0])) or die $!' \
        "$(ip -oneline link show sw0 | cut -d: -f1)" "$1"
}
START=0207040200000000010407030200000000010602000a
for frame in ff 03ff04 020704020000000001 "${START}fe080012bb0201400f" "${START}fe080012bb02015fff6e" "${START}ffff"; do
    send_lldp "$frame"
done
until_true logged "An LLDP frame makes no sense"
send_lldp "${START}fe060080c2010005"
until_true has PHY2VLAN 5
expect_setting L2QVLAN 0
until_true is_started_at "10.5.0.*"
stop_phone
