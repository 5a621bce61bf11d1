# shellcheck shell=bash
# Plays and records audio on the phones of server.sh.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/server.sh"
AUDIBLE=300

# keep_speaking N: plays a tone of N times 700 Hz to the microphone of phone N for 100 seconds. Does not block.
keep_speaking() {
    local voice=$scratch/voice$1.wav
    at_phone "$1"
    [[ -e $voice ]] || "$PHONE_BUILD/sound" tone $((700 * $1)) 100 "$voice"
    "$PHONE_BUILD/bench" speak "$voice" >/dev/null
}

# level_of N PLACE: returns the level of the tone of phone N at this transducer
level_of() {
    bench listen 0.3 "$scratch/heard.wav" "$2" >/dev/null && "$PHONE_BUILD/sound" peak $((700 * $1)) "$scratch/heard.wav"
}

# loudest_at PLACE [SECONDS]: returns the highest sample at this transducer
loudest_at() {
    bench listen "${2:-0.3}" "$scratch/heard.wav" "$1" >/dev/null && "$PHONE_BUILD/sound" loudest "$scratch/heard.wav"
}

# hears N PLACE: returns whether the tone of phone N is audible at this transducer
hears() {
    (($(level_of "$@") > AUDIBLE))
}

# sounds PLACE [SECONDS]: returns whether anything is audible at this transducer
sounds() {
    (($(loudest_at "$@") > AUDIBLE))
}

is_silent() {
    (($(loudest_at "$1") <= AUDIBLE))
}

# Short recordings could all be in the pauses of the ring tone.
rings() {
    sounds speaker || sounds speaker 5
}

audio_shows() {
    bench audio | grep -iF -- "$1"
}

# call_number NUMBER: lifts the handset, and dials after the dial tone
call_number() {
    bench hook off
    until_true sounds handset
    type_digits "$1"
}

go_on_hook() {
    bench hook on
    until_true audio_shows "codec: none"
    until_true audio_shows "path: none"
}

# Phone 1 is selected afterwards.
keep_both_speaking() {
    keep_speaking 2
    keep_speaking 1
}

# Phone 1 calls phone 2. Both use their handsets.
make_call() {
    at_phone 1 && call_number 202
    at_phone 2 && until_true rings
    bench hook off
    until_true is_silent speaker
    keep_both_speaking  # only now: on a busy machine, a tone that began before the call could already have ended
    at_phone 2 && until_true hears 1 handset
    at_phone 1 && until_true hears 2 handset
}

end_call() {
    for number in 1 2; do
        at_phone $number && go_on_hook
    done
}
