# shellcheck shell=bash
# Mouth and ear at the phones of server.sh.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/server.sh"
AUDIBLE=300

# keep_speaking N: for 100 seconds, phone N hears a tone of N times 700 Hz at its microphone. Returns at once.
keep_speaking() {
    local voice=$scratch/voice$1.wav
    at_phone "$1"
    [[ -e $voice ]] || "$PHONE_BUILD/sound" tone $((700 * $1)) 100 "$voice"
    "$PHONE_BUILD/bench" speak "$voice" >/dev/null
}

# level_of N PLACE: how loud the voice of phone N comes out there
level_of() {
    bench listen 0.3 "$scratch/heard.wav" "$2" >/dev/null
    "$PHONE_BUILD/sound" peak $((700 * $1)) "$scratch/heard.wav"
}

# hears N PLACE
hears() {
    (($(level_of "$@") > AUDIBLE))
}

# sounds PLACE
sounds() {
    bench listen 0.3 "$scratch/heard.wav" "$1" >/dev/null
    (($("$PHONE_BUILD/sound" loudest "$scratch/heard.wav") > AUDIBLE))
}

is_silent() {
    ! sounds "$1"
}

audio_shows() {
    bench audio | grep -iF -- "$1"
}

# Phone 1 calls phone 2, which rings; both use their handsets.
make_call() {
    keep_speaking 2
    keep_speaking 1
    bench hook off
    until_server_says "201 > Facility $block.1:"
    type_digits 202
    at_phone 2 && until_true sounds speaker
    bench hook off
    until_true hears 1 handset
    until_true is_silent speaker
    at_phone 1 && until_true hears 2 handset
}

end_call() {
    for number in 1 2; do
        at_phone $number && bench hook on
        until_true audio_shows "codec: none"
        until_true audio_shows "path: none"
    done
}
