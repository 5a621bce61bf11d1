# shellcheck shell=bash
# For tools/soak: random keys on one phone of each model.
# shellcheck disable=SC2154  # www is that of fileServer.sh
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/sound.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/network/fileServer.sh"

# What the phones ask for at each start, also once the keys have cleared them.
serve_site() {
    local site=$block.1:8080
    HTTP_AT=$site HTTPS_AT=$block.1:8443 serve_files "types { text/vnd.wap.wml wml; image/vnd.wap.wbmp wbmp; }"
    publish_settings "WMLHOME http://$site/home.wml"
    pbmtext Soup 2>/dev/null | pbmtowbmp >"$www/soup.wbmp"
    publish home.wml '<wml><card title="Canteen"><do label="Send"><go href="order.wml?n=$(n)&amp;dish=$(dish)"/></do>' \
        '<p><a href="order.wml">Order</a><img src="soup.wbmp"/><input name="n" format="*N"/><input name="name"/>' \
        '<select name="dish"><option value="1">Soup</option><option value="2">Bread</option></select>' \
        '<a href="wtai://wp/mc;600;Kitchen">Call</a><a href="wtai://wp/ap;600;Kitchen">Save</a><a href="gone">Gone</a>' \
        '</p></card></wml>'
    publish order.wml '<wml><card title="Thanks"><p><a href="home.wml">Back</a></p></card></wml>'
    export PHONE_OPTION="HTTPSRVR=$block.1,HTTPPORT=8080"
}

# A start may wait for servers that there are not.
until_true() {
    within 240 "$@"
}

# --- Moves ---

# Chance alone would seldom dial a number or get deep into a menu. The craft menu opens only on hook.
WAYS=("mute 8 6 0 4 9 #" "mute 8 6 0 4 9 # $(printf "down %.0s" {1..20})ok" "phone menu down ok" "phone menu ok")
NUMBERS=(600 601 602 201 202 203 204)
FREQUENT=(ok ok down down up right sk1 sk1 sk2 sk3 sk4)
HOOK=(on on off)

# pick WORD...: leaves one of them in $picked, since a subshell would have random numbers of its own
pick() {
    local number=$((RANDOM % $# + 1))
    picked=${!number}
}

# make_move WORDS: at the phone, which may have gone to start again
make_move() {
    local words
    read -ra words <<<"$1" # one of which may be "*"
    bench "${words[@]}" 2>/dev/null || (($? == REFUSED)) || start_again
}

# Also what the speaker or a headset has.
hang_up() {
    make_move "hook off" && sleep 0.2
    make_move "hook on" && sleep 0.2
}

press_some() {
    local count
    move=key
    for ((count = RANDOM % 12; count >= 0; count--)); do
        pick "${all_keys[@]}"
        ((RANDOM % 3 == 0)) || pick "${FREQUENT[@]}"
        move+=" $picked"
    done
}

move_at_random() {
    local move picked
    case $((RANDOM % 100)) in
    [0-4]) pick "${HOOK[@]}" && move="hook $picked" ;;
    [5-9]) pick "${NUMBERS[@]}" && move="key ${picked:0:1} ${picked:1:1} ${picked:2}" ;;
    1?) leave_menus && hang_up && pick "${WAYS[@]}" && move="key $picked" ;;
    2[0-4]) pick label {1..24} && move="module press $((RANDOM % 3 + 1)) $picked" ;;
    *) press_some ;;
    esac
    echo "$EPOCHREALTIME $move" >>"$PHONE_ROOT/moves"
    make_move "$move"
}

# The keys may have asked for a restart; every other end is a fault. The phone finds its servers in spite of what has been
# typed, but takes its time.
start_again() {
    local status=0 typed
    timeout 20 tail --pid="$phone" -f /dev/null || fail "phone $phone_number takes no keys"
    wait "$phone" || status=$?
    ((status == RESTART_STATUS)) || fail "phone $phone_number has ended with status $status"
    start_phone "${MODELS[phone_number]}"
    for typed in NVMCIPADD NVHTTPSRVR NVTLSSRVR; do
        bench set $typed=0.0.0.0
    done
    plug_modules_in
    until_true gets_logged_in
} 2>&"$terminal" # also in the midst of a silent wait

is_logged_in() {
    [[ $(grep -aE "^20$phone_number (> RCF login|. URQ)" "$scratch/server1.log" | tail -n 1) == *RCF* ]]
}

# The craft menu takes no other way out than its last key, which is the third where text is typed.
leave_menus() {
    make_move "key sk3 sk4 sk4 sk4 phone"
}

# One step towards it, from wherever the keys have led: a form that is half filled in, a refusal, a call without a user.
gets_logged_in() {
    is_logged_in && return
    make_move lamps
    case $(bench text) in
    *"Enter Extension"*) bench key sk2 2 0 "$phone_number" ok ;; # the second soft key clears
    *"Enter Password"*) bench key sk2 1 2 3 4 ok ;;
    *Login*) bench key sk1 ;;
    *"Feature List"*) log_off ;; # after a minute at the login screen it has registered without a user
    *) leave_menus && hang_up ;;
    esac
    sleep 1 && false
}

# Takes and ends whatever the first line has, since all lines may hold a call, and dials there.
calls_the_tone() {
    local step
    leave_menus
    for step in "hook off" "key line1" "hook on" "hook off" "key 6 0 1"; do
        make_move "$step" && sleep 0.4
    done
    hears_tone 1000
}

soak_keys() {
    local look number all_keys
    start_server
    serve_site
    for number in 1 2 3 4; do
        log_in_phone $number "${MODELS[number]}"
        plug_modules_in
    done
    read -ra all_keys < <(bench key | sed 's/ handset / /') # which is the hook
    RANDOM=${SEED:=$RANDOM}
    echo "SEED=$SEED"
    for ((SECONDS = 0; SECONDS < $1; )); do
        for ((look = SECONDS + 120; SECONDS < look && SECONDS < $1; )); do
            for number in 1 2 3 4; do
                at_phone $number && move_at_random
            done
            sleep "0.$((RANDOM % 3))5"
        done
        for number in 1 2 3 4; do
            at_phone $number
            until_true gets_logged_in
            until_true calls_the_tone
            bench hook on
            echo "after $SECONDS s and $(wc -l <"$PHONE_ROOT/moves") moves the ${MODELS[number]} makes a call: $(used_by $number)"
        done
    done
    for number in 1 2 3 4; do
        at_phone $number && stop_phone
    done
}

