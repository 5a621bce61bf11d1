# shellcheck shell=bash
# Runs a whole phone with its own network. The test itself runs in the namespaces of a switch, whose port "sw0" is
# connected to "eth0" of the phone. Nothing outside them changes, and every server ends with the test.
#
#   serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.1.1.1
#   switch_on
#   until_shows "10.5.0."
if [[ ! ${AT_THE_SWITCH:-} ]]; then
    apart=(unshare --net --pid --fork --kill-child --mount-proc)
    if ((EUID != 0)) || ! "${apart[@]}" true; then
        echo "Skipped: this user may not make network namespaces"
        exit 77
    fi
    AT_THE_SWITCH=1 exec "${apart[@]}" "$0" "$@"
fi
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/../phone.sh"

mount -t tmpfs none /run
ip netns add phone
AT_PHONE=(nsenter --net=/run/netns/phone)
"${AT_PHONE[@]}" ip link set lo up

# lay_cable PORT INTERFACE: connects a new interface of the phone to a new port of the switch
lay_cable() {
    ip link add "$1" type veth peer name "$2" address 02:00:00:00:00:17 netns phone
    ip link set "$1" up
}
lay_cable sw0 eth0

# has NAME PATTERN: returns whether the setting matches
has() {
    # shellcheck disable=SC2053
    [[ $(bench get "$1") == $2 ]]
}

expect_setting() {
    has "$1" "$2" || fail "$1 is \"$(bench get "$1")\" instead of \"$2\""
}

# logged TEXT: searches the black box logs, which an administrator can get from the phone
logged() {
    grep -rqF -- "$1" "$PHONE_ROOT/VelorDir/application/LogFiles"
}

phone_has_address() {
    "${AT_PHONE[@]}" ip -brief address show "${2:-eth0}" | grep -F -- " $1"
}

# set_up NAME=VALUE...: stores these settings on the phone
set_up() {
    start_phone
    for setting in "$@"; do
        bench set "$setting"
    done
    stop_phone
}

# switch_on [NAME=VALUE...]: starts the phone with these environment variables, and does not wait for it
switch_on() {
    : >"$PHONE_ROOT/log"
    "${AT_PHONE[@]}" env PHONE_HOST=namespace "$@" "$PHONE_BUILD/deskphone" >"$PHONE_ROOT/log" 2>&1 &
    phone=$!
}

# log_in_at_switch [LINE...]: starts a call server at 10.5.0.1 with these lines, and the phone, and logs in 201. Needs
# server.sh, and a DHCP server that announces this address.
log_in_at_switch() {
    SERVER_ADDRESS=10.5.0.1 start_other_server 1 "$@"
    switch_on
    log_in 201
    until_logged_in 201
}

# After a minute without a key press, the phone leaves the login screen and searches for a server.
is_started() {
    bench text | grep -E "Enter Extension|Discover"
}

until_started() {
    until_true is_started
}

# is_started_at PATTERN: returns whether the phone has started with such an IPv4 address
is_started_at() {
    is_started && has IPADD "$1"
}

# serve_dhcp PORT N [OPTION...]: runs dnsmasq for the network 10.N.0.0/24, with a name server. Its process is in
# $dhcp_server.
serve_dhcp() {
    ip -4 address flush dev "$1"
    ip address add "10.$2.0.1/24" dev "$1"
    dnsmasq --keep-in-foreground --conf-file=/dev/null --pid-file= --user=root --no-resolv --no-hosts --no-ping \
        --interface="$1" --except-interface=lo --bind-interfaces --dhcp-authoritative --dhcp-leasefile="/run/leases.$2" \
        --log-facility="/run/dnsmasq.$2" --dhcp-range="10.$2.0.10,10.$2.0.20,255.255.255.0,10m" "${@:3}" &
    # shellcheck disable=SC2034
    dhcp_server=$!
}

# end_server PROCESS
end_server() {
    kill "$1"
    wait "$1" || true
}

# keep_picture NAME: saves a picture of the screen if DISPLAY_PICTURES=directory is set in the environment
keep_picture() {
    [[ ! ${DISPLAY_PICTURES:-} ]] || bench screen "$DISPLAY_PICTURES/$1.png"
}
