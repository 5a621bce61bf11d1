#!/bin/bash
# Every screen that stores a choice: Cancel and a call that takes the screen forget it, Save keeps it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/menu.sh"

# The way from "Options & Settings" | keys that change | what then shows | Save | Cancel | what Save stores.
# The settings marked "~" are not kept over a restart. The last row stops calls from taking the screen.
SCREENS="
line1 down down down down down down down down down ok | down | Switchhook | sk1 | sk4 | ~HEADSETBIDIR=1
line2       | line1 line2                    | Save   | sk1 | sk4 | LOGACTIVE=0 LOGBRIDGED=0
line3 line1 | right                          | adjust | sk1 | sk4 | NVBRIGHTNESS=5
line3 line2 | left left                      | adjust | sk1 | sk4 | NVCONTRAST=6
line3 line3 | sk1 down down                  | Tone 3 | sk2 | sk3 | PERSONALWAV=3 PERSONALRING=2
line3 line4 | down sk1                       | Ja     | sk2 | sk3 | NVLANGUSER=Deutsch
line3       | down down down down ok down ok down down ok | Half | sk1 | sk4 | OPTCLICKS=0 OPTERRORTONE=0 PHNSCRWIDTH=1
line4 line1 | line1 line2 line3              | Save   | sk1 | sk4 | ~AGCHAND=0 ~AGCHEAD=0 ~AGCSPKR=0
line4 line2 | line3                          | Save   | sk1 | sk4 | ~USER_HSEQUAL=2
line1       | ok down ok down ok down ok down ok down ok down ok down ok down ok | Edit Dialing  Off | sk1 | sk4 |
    PHNSCRONCALL=1 PHNSCRONALERT=0 PHNSCRONANS=1 PHNTIMERS=0 PHNREDIAL=0 PHNVISUALALERT=1 OPTAUDIOPATH=2 ABKNAME=1 ~PHNEDITDIAL=0"

# values_of [~]NAME=VALUE...: the same list with the values that the phone has
values_of() {
    local name found=()
    for name in "${@%=*}"; do
        found+=("$name=$(bench get "${name#\~}")")
    done
    echo "${found[*]}"
}

# expect WHEN "NAME=VALUE..."
expect() {
    local found
    # shellcheck disable=SC2086
    found=$(values_of $2)
    [[ $found == "$2" ]] || fail "$1: $found in place of $2"
}

# shellcheck disable=SC2086
change() {
    settings $way
    press $keys "$sign"
}

start_server "features 6 12"
write_language german.txt German NATIVE=Deutsch TEXT_YES=Ja
write_language large.txt English FONT=Large SK_BACK=Back
GIVEN=(LANG1FILE=german.txt LANGLARGEFONT=large.txt)
start_phone 5308 "${GIVEN[@]}"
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

    change
    bench key "${save// /}"
    press phone "Feature List"
    expect "after Save" "${pairs[*]}"

    read -ra former <<<"$before"
    for i in "${!pairs[@]}"; do
        [[ ${pairs[i]} != "${former[i]}" ]] || fail "${pairs[i]} was no change"
        [[ ${pairs[i]} == '~'* ]] && after_restart+=("${former[i]}") || after_restart+=("${pairs[i]}")
    done
done 3< <(sed -z 's/^\n//; s/|\n */| /' <<<"$SCREENS")

stop_phone
start_phone 5308 "${GIVEN[@]}"
until_logged_in 201
expect "after a restart" "${after_restart[*]}"
