# shellcheck shell=bash
# Runs phones and call servers on loopback addresses that no other test uses. Source this, and then for example:
#
#   start_server "media srtp"
#   log_in_phone 1 5341
#   log_in_phone 2 5311
#   at_phone 1 && bench hook off && bench key 2 0 2
#   at_phone 2 && until_shows Anna
#
# tools/callserver/README.md lists the server's configuration lines and commands.
# shellcheck source-path=SCRIPTDIR
declare -F start_phone >/dev/null || . "$(dirname "${BASH_SOURCE[0]}")/phone.sh"
PORTS_TAKEN=3
block=
phone_number=1
declare -A phones servers lines_heard

# at_phone N: selects phone N for all following commands. Its address is $block.1N.
at_phone() {
    phones[$phone_number]=$phone
    phone_number=$1
    phone=${phones[$1]:-}
    PHONE_ROOT=$scratch/phone$1
    export PHONE_ADDRESS=$block.$((10 + $1))
    [[ -d $PHONE_ROOT ]] || mkdir "$PHONE_ROOT"
}

listens_or_has_ended() {
    grep "The call server listens" "$scratch/server$1.log" || ! kill -0 "${servers[$1]}"
}

# start_other_server N [LINE...]: starts server N at $block.N or $SERVER_ADDRESS, with the users in desk.conf and these
# lines. Fails with the server's status.
start_other_server() {
    printf '%s\n' "${@:2}" >"$scratch/server$1.conf"
    : >"$scratch/server$1.log"
    lines_heard[$1]=0
    "$PHONE_BUILD/callserver" "${SERVER_ADDRESS:-$block.$1}" "$scratch/server$1.door" "$source_directory/tools/callserver/desk.conf" \
        "$scratch/server$1.conf" >"$scratch/server$1.log" 2>&1 &
    servers[$1]=$!
    until_true listens_or_has_ended "$1"
    grep -q "The call server listens" "$scratch/server$1.log" || wait "${servers[$1]}"
}

# start_server [LINE...]: starts server 1, which is configured on the phones. Its ports are the lock for the block of
# addresses.
start_server() {
    local status=$PORTS_TAKEN
    while ((status == PORTS_TAKEN)); do
        block=127.$((RANDOM % 254 + 1)).$((RANDOM % 256))
        status=0
        start_other_server 1 "$@" || status=$?
    done
    ((status == 0)) || fail "the call server ended with status $status"
    export PHONE_SERVER=$block.1
    at_phone "$phone_number"
}

# The next four use server 1, or the one in SERVER: SERVER=2 server silent on

kill_server() {
    kill -KILL "${servers[${SERVER:-1}]}"
    wait "${servers[${SERVER:-1}]}" 2>/dev/null || true
}

# server WORDS...: sends a command to the server
server() {
    "$PHONE_BUILD/callserver" --ask "$scratch/server${SERVER:-1}.door" "$@" || fail "the server refuses: $*"
}

# server_says TEXT: returns whether the server has printed TEXT after the last line that was found
server_says() {
    local number=${SERVER:-1} line
    line=$(awk -v heard="${lines_heard[$number]}" -v text="$1" 'NR > heard && index($0, text) { print NR; exit }' \
        "$scratch/server$number.log")
    [[ $line ]] && lines_heard[$number]=$line
}

until_server_says() {
    until_true server_says "$1"
}

# type_digits DIGITS
type_digits() {
    # shellcheck disable=SC2046
    bench key $(fold -w 1 <<<"$1")
}

# log_in EXTENSION [PASSWORD]: on the login screen, as a user would
log_in() {
    until_shows "Enter Extension"
    type_digits "$1"
    bench key ok
    until_shows "Enter Password"
    type_digits "${2:-1234}"
    bench key ok
}

# log_in_again EXTENSION [PASSWORD]: after a rejected login
log_in_again() {
    until_shows "Press Log In"
    bench key sk1
    until_shows "Enter Extension"
    log_in "$@"
}

# until_logged_in EXTENSION: waits until the server has the phone's initial responses, and the phone screen is shown
until_logged_in() {
    until_server_says "$1 < 05 38 00 81"
    until_shows "Feature List"
}

log_off() {
    (umask 077 && echo "logOff NULL" >"$PHONE_ROOT/tmp/invoke.dat")
    kill -USR2 "$phone"
}

# log_in_phone N [MODEL [NAME=VALUE...]]: starts phone N, logs in 20N, and waits until the server has the initial
# responses
log_in_phone() {
    at_phone "$1"
    start_phone "${2:-5341}" "${@:3}"
    log_in "20$1"
    until_server_says "20$1 < 05 38 00 81"
}
