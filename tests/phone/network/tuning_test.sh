#!/bin/bash
# A tuning patch from the file server changes the volume of the handset. The test has its own network namespace.
# shellcheck source-path=SCRIPTDIR
if [[ ! ${IN_OWN_NETWORK:-} ]]; then
    unshare --net true || { echo "Skipped: this user may not make network namespaces"; exit 77; }
    IN_OWN_NETWORK=1 exec unshare --net "$0"
fi
ip link set lo up
. "$(dirname "$0")/../sound.sh"
. "$(dirname "$0")/fileServer.sh"
KEY=000102030405060708090a0b0c0d0e0f
IV=f0e0d0c0b0a090807060504030201000

# patch_with_gain GAIN: prints a patch with this gain for every volume step
patch_with_gain() {
    echo '<?xml version="1.0"?><tuningParameters><AudioTuningParameters_kestrel><Device name="wired_handset"><WBHF>'
    echo '<Profile name="standard"><V2 inst="3"><VOL><nominalIndex>4</nominalIndex><list>'
    for _ in {1..16}; do echo "<hex>$1</hex>"; done
    echo '</list></VOL></V2></Profile></WBHF></Device></AudioTuningParameters_kestrel></tuningParameters>'
}

# dial_tone_is PERCENT: compares it with the server's dial tone, whose peak is 5000
dial_tone_is() {
    local peak
    peak=$(loudest_at handset) && ((peak > 50 * $1 * 9 / 10 && peak < 50 * $1 * 11 / 10))
}

# restart_with FILE: restarts the phone with this tuning file
restart_with() {
    publish 53x1Hupgrade.txt "SET TUNING_FILE $1" "SET TUNING_FILE_KEY $KEY" "SET TUNING_FILE_IV $IV"
    bench hook on
    stop_phone
    start_phone
    until_logged_in 201
    bench hook off
}

serve_files
patch_with_gain 0x200 >"$www/plain.xml"
patch_with_gain 0x400 | openssl enc -aes-128-cbc -K $KEY -iv $IV >"$www/enciphered.xml"
publish later.xml '<?xml version="1.0"?>'

start_server
log_in_phone 1
bench set NVHTTPSRVR="$block.1"
bench hook off
until_true dial_tone_is 100

restart_with plain.xml
until_true dial_tone_is 25
restart_with "http://$block.1/enciphered.xml"
until_true dial_tone_is 50
! grep -rq -e $KEY -e $IV "$PHONE_ROOT/log" "$PHONE_ROOT/VelorDir/application" || fail "the key is in a log"
restart_with later.xml
until_true grep "Invalid Audio XML file" "$PHONE_ROOT/log"
until_true dial_tone_is 50  # from the previous patch

next_dial_tone_is() {
    bench hook on
    bench hook off
    dial_tone_is "$1"
}
kill "$(<"$scratch/pid")"
restart_with later.xml
patch_with_gain 0x200 >"$www/later.xml"
serve_files
until_true next_dial_tone_is 25
