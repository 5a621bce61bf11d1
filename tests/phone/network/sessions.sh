# shellcheck shell=bash
# Runs complete sessions between a phone and its call server. tshark must decode them without any warning.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/network.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../server.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../certificates.sh"

make_authority site
trust site
TLS="profile tls $scratch/server.pem $scratch/server.key"

# serve ADDRESS: starts a call server with a certificate for this address
serve() {
    make_certificate server site "$1"
    PHONE_HOST=namespace SERVER_ADDRESS=$1 start_other_server 1
}

# In TLS, a fifth octet distinguishes RAS (01) from Q.931 (02). tshark does not know that, so it gets each kind
# separately.
unwrap_tls() {
    local kind port=([1]="-u 1719,1719" [2]="-T 1720,1720")
    tshark -r "$scratch/wire.pcap" -o "tls.keylog_file:$scratch/keys" -q -z follow,tls,raw,0 -z follow,tls,raw,1 |
        tr -d '\t' >"$scratch/frames"
    for kind in 1 2; do
        # shellcheck disable=SC2086
        awk -v kind=$kind '$0 ~ "^0300....0" kind {
            frame = substr($0, 11)
            if (kind == 2) frame = sprintf("0300%04x", length(frame) / 2 + 4) frame
            gsub(/../, " &", frame)
            print "0000" frame
        }' "$scratch/frames" | text2pcap -q ${port[kind]} - "$scratch/kind$kind.pcap"
    done
}

# tshark recognises plain Q.931 only heuristically. By default it prefers the phone's port, which is random and
# sometimes belongs to another protocol. It recognises TLS by the server's port.
read_capture() {
    local by_looks=TRUE parts=("$scratch/wire.pcap")
    if [[ $profile == "$TLS" ]]; then
        by_looks=FALSE
        unwrap_tls >/dev/null 2>&1
        parts+=("$scratch"/kind[12].pcap)
    fi
    mergecap -a -w - "${parts[@]}" | tshark -r - -o tcp.try_heuristic_first:$by_looks "$@" 2>/dev/null
}

# Returns whether the last message has been captured.
is_captured() {
    read_capture >"$scratch/summary"
    grep "CS: releaseComplete" "$scratch/summary"
}

# session PROFILE TTS [LINE...]: runs a phone with stored credentials from startup to log-off
session() {
    local profile=$1
    echo "A session with: $*"
    for line in "$@"; do
        # shellcheck disable=SC2086
        server $line
    done
    : >"$scratch/dumpcap.log"  # otherwise the previous capture could be mistaken for this one
    dumpcap -q -i sw0 -f "tcp or udp port 1719" -w "$scratch/wire.pcap" 2>"$scratch/dumpcap.log" &
    local capture=$!
    until_true grep "File:" "$scratch/dumpcap.log"
    switch_on SSLKEYLOGFILE="$scratch/keys"
    until_server_says "201 < 05 38 00 81"
    if [[ $2 == "tts off" ]]; then
        server close 201 fin
        [[ $1 != *exchange ]] || until_server_says "201 < GRQ resuming"
        until_server_says "201 < 05 38 00 81"
    fi
    log_off
    until_shows "Enter Extension"
    bench set NVLOGOFF=0
    stop_phone
    until_true is_captured
    end_server $capture
    for message in registrationRequest registrationConfirm setup "CS: empty" unregistrationRequest; do
        grep -qi "$message" "$scratch/summary" || fail "no $message can be read: $(<"$scratch/summary")"
    done
    [[ ! $(read_capture -Y "_ws.malformed || (h225 && _ws.expert.severity >= warning)") ]] ||
        fail "$(read_capture -q -z expert)"
}
