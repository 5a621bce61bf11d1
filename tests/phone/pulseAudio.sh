# shellcheck shell=bash
# Runs a separate PulseAudio server for the phones of sound.sh, without any hardware.
#
# Phone N has the sinks "mouthN", whose monitor is its microphone, and "earN". The monitor of "room" has mouth1 on the
# left and ear2 on the right.
# shellcheck disable=SC2154

start_pulse_audio() {
    export PULSE_SERVER=unix:$scratch/pulse.socket PULSE_COOKIE=$scratch/pulse.cookie
    local side="channels=1 channel_map=mono master=room remix=no master_channel_map"
    HOME=$scratch XDG_RUNTIME_DIR=$scratch pulseaudio -n --exit-idle-time=-1 --use-pid-file=no --realtime=no --disable-shm \
        -L "module-null-sink sink_name=room rate=16000" \
        -L "module-remap-sink sink_name=mouth1 $side=front-left" -L "module-remap-sink sink_name=ear2 $side=front-right" \
        -L "module-null-sink sink_name=mouth2 rate=16000" -L "module-null-sink sink_name=ear1 rate=16000" \
        -L "module-native-protocol-unix auth-anonymous=1 socket=$scratch/pulse.socket" >"$scratch/server-pulse.log" 2>&1 &
    pulse_audio=$!
    until_true pactl info
}

# log_in_with_card N: starts phone N with this sound system, and logs in
log_in_with_card() {
    PHONE_AUDIO=pulse PULSE_SOURCE=mouth$1.monitor PULSE_SINK=ear$1 log_in_phone "$1"
}

# record SINK SECONDS FILE [CHANNELS]: records this much audio, even if the recorder starts slowly
record() {
    timeout 40 ffmpeg -nostdin -v error -y -f pulse -sample_rate 16000 -channels "${4:-1}" -fragment_size 640 \
        -i "$1.monitor" -t "$2" "$3"
}

# Phone 1 calls phone 2. Both use their handsets.
connect_phones() {
    at_phone 1 && call_number 202
    at_phone 2 && until_true rings
    "$@"
    bench hook off
    until_true audio_shows "packets received"
}
