#!/bin/bash
# Audio between a whole phone and FFmpeg or GStreamer as the far end, with every codec and with SRTP.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../sound.sh"
PORT=20000
KEY="thirty octets of key and salt."
FFMPEG=(ffmpeg -nostdin -v error -y)

# is_tone HERTZ: returns whether the tone was received at its original level and without noise
is_tone() {
    (($("$PHONE_BUILD/sound" peak "$1" /run/heard.wav) > 6000 && $("$PHONE_BUILD/sound" loudest /run/heard.wav) < 12000))
}

phone_hears() {
    bench listen 0.3 /run/heard.wav handset && is_tone "$1"
}

# ffmpeg_hears TYPE NAME [LINE]: skips the start, in which an adaptive decoder has not converged yet
ffmpeg_hears() {
    printf '%s\n' v=0 "c=IN IP4 127.0.0.1" "m=audio $PORT RTP/AVP $1" "a=rtpmap:$1 $2/8000" "${@:3}" >/run/call.sdp
    "${FFMPEG[@]}" -protocol_whitelist file,udp,rtp -analyzeduration 1 -i /run/call.sdp -ss 0.5 -t 0.5 /run/heard.wav &&
        is_tone 700
}

# ffmpeg_speaks SCHEME RATE OPTION...
ffmpeg_speaks() {
    exec "${FFMPEG[@]}" -re -i /run/said.wav -af "aresample=$2,asetnsamples=$(($2 / 50))" "${@:3}" -f rtp \
        "$1://$PHONE_ADDRESS:$port" >/dev/null
}

# gstreamer_speaks FRAME_OCTETS CAPS PAYLOADER...: sends the content of /run/coded. The parser only adds the time
# stamps.
gstreamer_speaks() {
    exec gst-launch-1.0 -q filesrc location=/run/coded ! rawaudioparse pcm-format=u8 num-channels="$1" sample-rate=100 \
        ! capssetter join=0 replace=1 caps="$2,rate=8000,channels=1" ! "${@:3}" min-ptime=20000000 max-ptime=20000000 \
        ! udpsink host="$PHONE_ADDRESS" port="$port"
}

g729_is_understood() {
    timeout 45 gst-launch-1.0 -q udpsrc port=$PORT num-buffers=100 \
        caps=application/x-rtp,media=audio,clock-rate=8000,payload=18 ! rtpg729depay ! filesink location=/run/frames &&
        "${FFMPEG[@]}" -f g729 -i /run/frames -ss 1 /run/heard.wav && is_tone 700
}

# call CODEC MEDIA
call() {
    server codec "$1" 20
    server media "$2"
    keep_speaking 1
    call_number 700
    until_server_says "201 > Facility 127.0.0.1:$PORT"
}

# is_heard HERTZ COMMAND...: runs the command until the phone plays this tone, and ends the call
is_heard() {
    "${@:2}" &
    until_true phone_hears "$1"
    end_server $!
    go_on_hook
}

ip link set lo up
"$PHONE_BUILD/sound" tone 1400 100 /run/said.wav
start_server "outside 700 127.0.0.1 $PORT $(printf %s "$KEY" | od -An -tx1 -w30)"
log_in_phone 1
port=$(sed -n "s/.*RTP port: //p" "$PHONE_ROOT/log" | tail -n 1)

while read -r codec type name rate encoder; do
    call "$codec" plain
    until_true ffmpeg_hears "$type" "$name"
    is_heard 1400 ffmpeg_speaks rtp "$rate" -c:a "$encoder"
done <<END
g711u 0 PCMU 8000 pcm_mulaw
g711a 8 PCMA 8000 pcm_alaw
g722 9 G722 16000 g722
END

# If the audio were sent in clear, decryption would turn it into noise.
call g711u srtp
secret=$(printf %s "$KEY" | base64)
until_true ffmpeg_hears 0 PCMU "a=crypto:1 AES_CM_128_HMAC_SHA1_80 inline:$secret"
is_heard 1400 ffmpeg_speaks srtp 8000 -c:a pcm_mulaw -srtp_out_suite AES_CM_128_HMAC_SHA1_80 -srtp_out_params "$secret"

# ffmpeg would send this codec in packets with incomplete frames.
call g726 plain
until_true ffmpeg_hears 108 G726-32
"${FFMPEG[@]}" -i /run/said.wav -ar 8000 -b:a 32k -f g726 /run/coded
is_heard 1400 gstreamer_speaks 40 audio/x-adpcm,layout=g726,bitrate=32000 rtpg726pay force-aal2=0 pt=108

# Neither program can encode this codec, so the phone gets its own frames back, in packets from GStreamer. The audio
# needs pauses: a decoder that joins in the middle of a steady tone never converges.
call g729 plain
"${FFMPEG[@]}" -i "$scratch/voice1.wav" -af "asetnsamples=160,volume='lt(mod(t,0.5),0.25)':eval=frame" /run/said.wav
"$PHONE_BUILD/bench" speak /run/said.wav >/dev/null
until_true g729_is_understood
for _ in {1..50}; do cat /run/frames; done >/run/coded
is_heard 700 gstreamer_speaks 10 audio/G729 rtpg729pay
