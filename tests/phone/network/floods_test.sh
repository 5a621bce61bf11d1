#!/bin/bash
# The phone is flooded from the network during a call, and the audio has no gaps. The settings decide which ICMP errors
# the phone sends.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"
MAX_CONCEALED=20 # frames of 10 ms in several seconds, on a busy machine

frames() {
    bench audio | sed -n "s/^frames $1: //p"
}

# flood OPTION...: runs hping3 with these options for three seconds
flood() {
    local concealed played
    concealed=$(frames concealed)
    played=$(frames played)
    timeout 3 hping3 --flood "$@" "$address" >/dev/null 2>&1 || true
    (($(frames concealed) - concealed <= MAX_CONCEALED)) || fail "the speech has gaps under: hping3 $*"
    (($(frames played) - played > 100)) || fail "no speech under: hping3 $*"
}

# complains_about PORT: returns whether the phone reports this port as unreachable
complains_about() {
    hping3 --udp -p "$1" -c 1 "$address" 2>/dev/null | grep -q "Port Unreachable"
}

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
log_in_at_switch
address=$(bench get IPADD)
ping -c 3 -W 5 "$address" || fail "the phone does not answer"
complains_about 33434 || fail "a traceroute does not reach the phone"
complains_about 9 && fail "the phone complains although it should not"

call_number 601
until_true audio_shows "codec: pcmu"
flood --icmp
flood -S -p 1720
flood --udp -p 4000 -a 10.5.0.99
go_on_hook

for setting in "2 9" "0 33434"; do
    bench set "ICMPDU=${setting% *}"
    stop_phone
    switch_on
    until_logged_in 201
    if [[ $setting == 2* ]]; then
        complains_about "${setting#* }" || fail "with ICMPDU 2 the phone is silent"
    else
        complains_about "${setting#* }" && fail "with ICMPDU 0 the phone complains"
    fi
done
true
