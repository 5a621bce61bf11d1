#!/bin/bash
# Two phones with a real sound system: they use it only when needed, continue without it, and reconnect to it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../sound.sh"
. "$(dirname "$0")/../pulseAudio.sh"

# streams_are PLAYING RECORDING: compares the numbers of the phones' streams
streams_are() {
    local own='application.name = "deskphone"'
    [[ $(pactl list sink-inputs | grep -c "$own") == "$1" && $(pactl list source-outputs | grep -c "$own") == "$2" ]]
}

# comes_out N HERTZ SECONDS: returns whether phone N plays this tone
comes_out() {
    record "ear$1" "$3" "$scratch/ear.wav" && (($("$PHONE_BUILD/sound" peak "$2" "$scratch/ear.wav") > AUDIBLE))
}

# is_heard FROM TO HERTZ: waits until a tone from one phone is played by the other
is_heard() {
    "$PHONE_BUILD/sound" tone "$3" 60 "$scratch/said.wav"
    paplay --latency-msec=50 --device="mouth$1" "$scratch/said.wav" &
    until_true comes_out "$2" "$3" 0.5
    kill $!
}

rings_without_listening() {
    until_true comes_out 2 750 5
    audio_shows "microphone: closed" >/dev/null || fail "a phone that rings listens to its room"
}

wake_ups() {
    grep -h ctxt_switches "$(dirname "$(grep -lx tDsp /proc/"$phone"/task/*/comm)")/status"
}

sleeps() {
    local before
    before=$(wake_ups)
    sleep 2
    [[ $before && $(wake_ups) == "$before" ]]
}

stop_pulse_audio() {
    kill "$pulse_audio"
    wait "$pulse_audio" || true
}

start_pulse_audio
start_server
log_in_with_card 1
log_in_with_card 2
connect_phones rings_without_listening
is_heard 1 2 500
is_heard 2 1 1700
until_true streams_are 2 2  # a stream after an underrun is opened again

end_call
until_true streams_are 0 0
until_true sleeps

stop_pulse_audio
connect_phones
(($(grep -c 'No sound: ALSA device "pulse"' "$PHONE_ROOT/log") == 1)) || fail "the phone does not say once that it has no card"
end_call
until_true sleeps

start_pulse_audio
connect_phones
until_true streams_are 2 2
stop_pulse_audio
keep_both_speaking
at_phone 2 && until_true hears 1 handset
