#!/bin/bash
# On every screen with options, Cancel and an incoming call discard the changes, and Save stores them.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/menu.sh"

# The keys from "Options & Settings" | keys that change | what is shown then | Save | Cancel | what Save stores.
# Settings marked with "~" are not kept across a restart. The last row prevents calls from bringing up the phone screen.
TO_LAST_ROW="down down down down down down down down down"
EVERY_ROW="ok down ok down ok down ok down ok down ok down ok down ok down ok"
SCREENS="
line1 $TO_LAST_ROW ok | down    | Alerting  ✓        | sk1 | sk4 | HEADSETBIDIR=1
line2       | line1 line2       | Bridged Calls  No  | sk1 | sk4 | LOGACTIVE=0 LOGBRIDGED=0
line3 line1 | right             | backlight 7        | sk1 | sk4 | NVBRIGHTNESS=5
line3 line2 | left left         | contrast 6         | sk1 | sk4 | NVCONTRAST=6
line3 line3 | sk1 down down     | Tone 3             | sk2 | sk3 | PERSONALWAV=3 PERSONALRING=2
line3 line4 | down sk1          | Ja                 | sk2 | sk3 | NVLANGUSER=Deutsch
line3 $TO_LAST_ROW | line2 line3 line4 | Half        | sk1 | sk4 | OPTCLICKS=0 OPTERRORTONE=0 PHNSCRWIDTH=1
line4 line1 | line1 line2 line3 | Speaker Auto Gain Control  Off | sk1 | sk4 | ~AGCHAND=0 ~AGCHEAD=0 ~AGCSPKR=0
line4 line2 | line3             | HAC Opt.  On       | sk1 | sk4 | USER_HSEQUAL=2
line1       | $EVERY_ROW        | Edit Dialing  Off  | sk1 | sk4 | PHNSCRONCALL=1 PHNSCRONALERT=0 PHNSCRONANS=1 \
    PHNTIMERS=0 PHNREDIAL=0 PHNVISUALALERT=1 OPTAUDIOPATH=2 ABKNAME=1 PHNEDITDIAL=0"

display_has() {
    [[ $(bench text && bench display) == *"$1"* ]]
}

# values_of [~]NAME=VALUE...: returns the same list with the phone's values
values_of() {
    local name found=()
    for name in "${@%=*}"; do
        found+=("$name=$(bench get "${name#\~}")")
    done
    echo "${found[*]}"
}

# expect WHEN "NAME=VALUE...": compares these settings with the phone's
expect() {
    local found
    # shellcheck disable=SC2086
    found=$(values_of $2)
    [[ $found == "$2" ]] || fail "$1: $found in place of $2"
}

# shellcheck disable=SC2086
change() {
    settings $way $keys
    until_true display_has "$sign"
}

start_server "features 6 12"
write_language german.txt German NATIVE=Deutsch TEXT_YES=Ja
start_phone 5308 LANG1FILE=german.txt
log_in 201
until_logged_in 201

after_restart=()
while IFS='|' read -r -u 3 way keys sign save cancel stored; do
    read -r sign <<<"$sign"
    read -ra pairs <<<"$stored"
    before=$(values_of "${pairs[@]}")

    change
    bench key "${cancel// /}"
    change
    have_a_call
    expect "after Cancel and a call" "$before"

    sleep 2 # the phone drops some keys if more than eight per second are pressed for a long time
    change
    bench key "${save// /}"
    press phone "Feature List"
    expect "after Save" "${pairs[*]}"

    read -ra previous <<<"$before"
    for i in "${!pairs[@]}"; do
        [[ ${pairs[i]} != "${previous[i]}" ]] || fail "${pairs[i]} was no change"
        [[ ${pairs[i]} == '~'* ]] && after_restart+=("${previous[i]}") || after_restart+=("${pairs[i]}")
    done
done 3<<<"${SCREENS#$'\n'}"

stop_phone
start_phone 5308 LANG1FILE=german.txt
until_logged_in 201
expect "after a restart" "${after_restart[*]}"
