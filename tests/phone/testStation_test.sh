#!/bin/bash
# A test station controls the phone over the network if the phone permits it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
PORT=2171

# ask COMMAND: sends it over UDP, with the tag "ab", and prints the response
ask() {
    exec 3<>"/dev/udp/$PHONE_ADDRESS/$PORT"
    printf 'ab%s' "$1" >&3
    timeout 3 dd bs=4096 count=1 <&3 2>/dev/null | tr -d '\0' || true
}

answers() {
    [[ $(ask "$1") == "ab$2" ]]
}

# ask_over_tcp COMMAND LENGTH: LENGTH is that of the response. Both are preceded by their length in four octets.
ask_over_tcp() {
    exec 3<>"/dev/tcp/$PHONE_ADDRESS/$PORT"
    printf "\\x$(printf %x ${#1})\\0\\0\\0%s" "$1" >&3
    timeout 3 head -c "$((4 + $2))" <&3 | tail -c +5
    exec 3>&-
}

# The phone screen may be shown before it owns the hook switch. Until then, the phone ignores the station.
lifts_handset() {
    answers "K 1" ok && shows "Dial or press"
}

start_server
log_in_phone 1 5341
[[ ! $(ask m) ]] || fail "the phone serves a station that it must not serve"
bench permit test 1
stop_phone
start_phone
until_shows "Feature List"
until_true answers m "pmute_off"
until_true lifts_handset
for digit in 6 0 0; do
    answers "k 0x10$digit" ok || fail "no key $digit"
done
until_shows "Echo 600"
answers "K 0" ok || fail "the handset stays off the hook"
[[ ! $(ask k) ]] || fail "a command without a number is answered"
[[ $(ask D) == "abDlines=272 cols=480 bitsPerPix=32"* ]] || fail "no facts about the screen"
stop_phone

start_phone 5341 PTI_MODE=1
until_true ask_over_tcp m 10
[[ $(ask_over_tcp "1GetConfigParameter MODEL" 8) == 5341D01A ]] || fail "no setting"
[[ $(ask_over_tcp "1GetConfigParameter NVPHONEPSWD" 5) == "*****" ]] || fail "the password is given away"
