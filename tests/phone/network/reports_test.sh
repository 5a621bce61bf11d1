#!/bin/bash
# The phone's RTCP reports are understood by GStreamer and another phone, and tshark decodes the copies for the monitor.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"
MONITOR=3005 GSTREAMER=3000  # below the phone's port range, whose ports tshark might assign to other protocols

# captured FILTER FIELD: returns the field's value in the last matching packet
captured() {
    tshark -r /run/capture -d "udp.port==$MONITOR,rtcp" -Y "udp.dstport==$MONITOR && !icmp && ($1)" -T fields -e "$2" \
        2>/dev/null | tail -n 1 | grep .
}

# understood NAME: returns this value of the last report that GStreamer has received from the phone
understood() {
    tr -d '\\' </run/gstreamer.log | grep -o "internal=(boolean)false.*" | tail -n 1 |
        grep -oP "[ ,]$1=\(u?int\)\K-?[0-9]+" | head -n 1
}

# Another report may arrive between the two calls.
counts_agree() {
    local packets
    packets=$(understood sr-packet-count) && ((packets > 0 && $(understood sr-octet-count) == 160 * packets))
}

# is_between LOW HIGH COMMAND...: returns whether the command prints a number in this range
is_between() {
    local value
    value=$("${@:3}") && ((value >= $1 && value <= $2))
}

ip link set lo up
dumpcap -q -i lo -f "udp port $MONITOR" -w /run/capture 2>/dev/null &
start_server "rtcp 2 127.0.0.1 $MONITOR" "media srtp"
log_in_phone 1 5341 QLEVEL_MIN=4
log_in_phone 2

# Between two phones, encrypted: only reports that were understood are acknowledged.
make_call
for number in 1 2; do
    until_true captured "ip.src==$block.1$number && rtcp.ssrc.lsr > 0" rtcp.ssrc.lsr
done
end_call
until_true captured "rtcp.pt==203" rtcp.pt

# GStreamer replaces the server's test tone, and every fifth of its packets is dropped.
at_phone 1 && bench hook off
until_server_says "201 > Facility $block.1:"
type_digits 601
until_true is_between 300 32767 eval "bench listen 0.3 /run/heard.wav >/dev/null; $PHONE_BUILD/sound peak 1000 /run/heard.wav"
tone=$(sed -n "s/^201 > Facility $block.1:\([0-9]*\).*/\1/p" "$scratch/server1.log" | tail -n 1)
port=$(sed -n "s/.*RTP port: //p" "$PHONE_ROOT/log" | tail -n 1)
nft "add table ip t; add chain ip t out { type route hook output priority 0; }" \
    "; add chain ip t in { type filter hook input priority 0; }" \
    "; add rule ip t out udp dport $tone udp dport set $GSTREAMER" \
    "; add rule ip t out udp dport $((tone + 1)) udp dport set $((GSTREAMER + 1))" \
    "; add rule ip t in udp sport $tone drop; add rule ip t in udp dport $port numgen inc mod 5 == 0 drop"
gst-launch-1.0 -v rtpsession name=s rtcp-min-interval=500000000 \
    audiotestsrc is-live=1 freq=1400 samplesperbuffer=160 ! audio/x-raw,rate=8000,channels=1 ! mulawenc ! rtppcmupay \
    ! s.send_rtp_sink s.send_rtp_src ! udpsink bind-address="$block.1" host="$PHONE_ADDRESS" port="$port" \
    s.send_rtcp_src ! identity sleep-time=200000 \
    ! udpsink bind-address="$block.1" host="$PHONE_ADDRESS" port=$((port + 1)) sync=0 async=0 \
    udpsrc port=$GSTREAMER caps=application/x-rtp,media=audio,clock-rate=8000,payload=0 ! s.recv_rtp_sink \
    s.recv_rtp_src ! fakesink async=0 \
    udpsrc port=$((GSTREAMER + 1)) caps=application/x-rtcp ! s.recv_rtcp_sink \
    >/run/gstreamer.log 2>&1 &
until_true is_between 45 57 understood rb-fractionlost  # in 256ths
until_true is_between $((65536 * 195 / 1000)) $((65536 * 260 / 1000)) understood rb-round-trip
until_true counts_agree
bench key menu
until_shows "Network Information"
bench key line2
until_true eval 'bench text | grep -E "Packet loss +(1[89]|2[01])%"'
until_true eval 'bench text | grep -E "One-way network delay +(9[5-9]|1[0-2][0-9]) msec"'
keep_picture quality-poor

echo "A stranger's report" | socat -u - "UDP:$PHONE_ADDRESS:$((port + 1)),bind=$block.99"
until_true logged "RTCP Packet is not from the far end"

# A flood to the RTCP port affects neither the audio nor the reports, nor the end of the call.
timeout 3 socat -u -b 200 /dev/urandom "UDP:$PHONE_ADDRESS:$((port + 1)),bind=$block.1" &
until_true hears 2 handset
wait $! || true
until_true captured "ip.src==$PHONE_ADDRESS && rtcp.app.subtype==5 && rtcp.app.data[4]==e0" rtcp.app.data  # with hops
bench hook on
until_true audio_shows "codec: none"
captured "_ws.expert || rtcp.length_check != 1" frame.number && fail "tshark objects to a packet"
stop_phone
