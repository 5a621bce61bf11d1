# shellcheck shell=bash
# For tools/soak: calls between Anna, who works at home and has all accessories, and Ben in the office.
# shellcheck disable=SC2154  # www is that of fileServer.sh
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/network/network.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/sound.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/calls.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/network/vpnGateway.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/network/pushServer.sh"
CONTENT=$INSIDE
MODEL_LEAF=.1.3.6.1.4.1.8072.9999.9999.43.0

# --- The two phones ---

# The gateway routes between the tunnel and the office.
build_office() {
    ip link set lo up
    ip netns add office
    ip link add sw1 up type veth peer name eth0 address 02:00:00:00:00:18 netns office
    echo 1 >/proc/sys/net/ipv4/ip_forward
    serve_dhcp sw1 6 --dhcp-option=242,"MCIPADD=$INSIDE"
    serve_dhcp sw0 5 --dhcp-option=242,"HTTPSRVR=$INSIDE"
    TRAFFIC="rekey_time = 5m" start_gateway
    HTTP_AT=$INSIDE:80 HTTPS_AT=$INSIDE:443 serve_files
    publish_settings "MCIPADD $INSIDE" "TPSLIST $INSIDE" "SNMPADD $INSIDE" "SNMPSTRING watchers"
    start_call_server
}

start_call_server() {
    PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1 "media srtp"
}

modules_are_lit() {
    (($(bench module | grep -c "^module .* light [1-9]") == 3))
}

plug_all_in() {
    local drive=$scratch/drive
    mkdir "$drive"
    { printf '\xff\xfe' && printf 'Dora Keller\t204\t/1/\r\n' | iconv -t UTF-16LE; } >"$drive/5xxxContacts.txt"
    plug_modules_in
    until_true modules_are_lit
    bench usb in "$drive"
    until_shows "Temporarily use contacts from file"
    bench key sk4
}

# Anna's phone, with all accessories.
start_home_phone() {
    at_phone 1
    set_up "${TUNNEL[@]}"
    switch_on PHONE_MODEL="${MODELS[1]}"
    log_in 201
    until_logged_in 201
    plug_all_in
    is_idle 1
    PHONE_ADDRESS=$(bench get IPADD)
    home=$PHONE_ADDRESS
}

start_office_phone() {
    at_phone 2
    AT_PHONE=(nsenter --net=/run/netns/office)
    switch_on PHONE_MODEL="${MODELS[2]}"
    log_in 202
    until_logged_in 202
}

# --- Between the calls ---

read_by_snmp() {
    [[ $(MIBS='' snmpget -v 2c -c watchers -t 5 --clientaddr="$INSIDE" -Oqv "$home:1161" "$MODEL_LEAF") == *5341* ]]
}

push_text() {
    publish_content text.xml "<Topline>Notice $1</Topline>"
    at_phone 1
    PHONE_ADDRESS=$home expect_push 200 topline text.xml
    until_shows "Notice $1"
}

# --- Calls ---

# is_heard SPEAKER LISTENER
is_heard() {
    on "$1" speak "$scratch/voice$1.wav"
    at_phone "$2"
    hears_tone $((700 * $1))
}

talk() {
    until_true is_heard 1 2
    until_true is_heard 2 1
}

hold() {
    on "$caller" key sk1
    sees "$caller" Resume
    on "$caller" key sk1
    sees "$caller" "Active Call"
    talk
}

transfer() {
    on "$caller" key sk3
    sees "$caller" Cancel
    on "$caller" key 6 0 1
    sees "$caller" Complete "Test tone"
    on "$caller" key sk1
    sees "$called" "Test tone"
    until_true hears_tone 1000
}

browse() {
    local walk keys
    for walk in "menu ok down ok" "history down right" contacts; do
        read -ra keys <<<"$walk"
        on "$called" key "${keys[0]}"
        sees "$called" "!Active Call"
        on "$called" key "${keys[@]:1}" phone
        sees "$called" "Active Call"
    done
}

have_registered() {
    grep "201 < 05 38 00 81" "$scratch/server1.log" && grep "202 < 05 38 00 81" "$scratch/server1.log"
}

restart_server() {
    kill_server
    start_call_server
}

# Anna has a team button for Ben on her first module.
dial() {
    on "$caller" hook off
    sees "$caller" Clear
    if ((caller == 1 && $1 % 4 == 2)); then
        bench module press 1 1
    else
        type_digits "20$called"
    fi
}

# call NUMBER
call() {
    local extras=(: hold transfer browse :) caller=$(($1 % 2 + 1)) called=$((2 - $1 % 2))
    dial "$1"
    sees "$called" "Incoming Call"
    on "$called" hook off
    sees "$caller" "Active Call"
    talk
    "${extras[$1 % ${#extras[@]}]}"
    if (($1 % 100 == 25)); then # the call must survive a server restart, after which the phones log in when it has ended
        restart_server
        until_server_says "RCF login"
        talk
    fi
    on "$caller" hook on
    on "$called" hook on
    (($1 % 100 != 75)) || restart_server
    (($1 % 50 != 25)) || until_true have_registered
    is_idle 1
    is_idle 2
    (($1 % 10 != 3)) || push_text "$1"
    (($1 % 10 != 6)) || until_true read_by_snmp
}

# has_not_grown N THREADS DESCRIPTORS KILOBYTES
has_not_grown() {
    local threads descriptors kilobytes
    read -r threads descriptors kilobytes < <(used_by "$1")
    ((threads <= $2 && descriptors <= $3 && kilobytes <= $4 + TOLERATED_KB))
}

soak_calls() {
    local tenth=$((($1 + 9) / 10)) number first=()
    build_office
    start_home_phone
    start_office_phone
    for number in 1 2; do
        "$PHONE_BUILD/sound" tone $((700 * number)) 1 "$scratch/voice$number.wav"
    done
    echo "Threads, descriptors and kilobytes of the two phones:"
    for ((number = 1; number <= $1; number++)); do
        call $number
        ((number % tenth == 0)) || continue
        sleep 1 # until the sockets of the last call are closed
        ((number < SETTLING_CALLS || ${#first[@]})) || first=(- "$(used_by 1)" "$(used_by 2)")
        echo "after $number calls and $SECONDS s: $(used_by 1), $(used_by 2)"
    done
    ((${#first[@]})) || return 0 # too few calls to compare
    for number in 1 2; do
        # shellcheck disable=SC2086  # three numbers
        until_true has_not_grown $number ${first[number]}
    done
}

