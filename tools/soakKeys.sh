# shellcheck shell=bash
# For tools/soak: random keys on one phone of each model.
# shellcheck disable=SC2154  # www is that of fileServer.sh
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/sound.sh"
. "$(dirname "${BASH_SOURCE[0]}")/../tests/phone/network/fileServer.sh"

# Provides the settings, pages and pictures that the phones fetch at each start, even if the keys have cleared them.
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

# Starting can take long, since the phone may wait for servers that do not exist.
until_true() {
    within 240 "$@"
}

# --- Actions ---

# Key sequences that random keys would seldom produce. The craft menu opens only on hook.
WAYS=("mute 8 6 0 4 9 #" "mute 8 6 0 4 9 # $(printf "down %.0s" {1..20})ok" "phone menu down ok" "phone menu ok")
NUMBERS=(600 601 602 201 202 203 204)
FREQUENT=(ok ok down down up right sk1 sk1 sk2 sk3 sk4)
HOOK=(on on off)

# pick WORD...: sets $picked to one of the words. Not for a subshell, which would have its own random numbers
pick() {
    local number=$((RANDOM % $# + 1))
    picked=${!number}
}

# act WORDS: sends a command to the phone, and starts the phone again if it has ended to restart
act() {
    local words
    read -ra words <<<"$1" # without expanding "*"
    bench "${words[@]}" 2>/dev/null || (($? == REFUSED)) || start_again
}

# Also ends calls on the speaker or a headset.
hang_up() {
    act "hook off" && sleep 0.2
    act "hook on" && sleep 0.2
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
    act "$move"
}

# The keys may have caused a restart; any other exit status is a fault. Clears the server addresses that the keys may have
# changed: the phone would find its servers even with wrong ones, but slowly.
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
} 2>&"$terminal" # the terminal, even if the caller discards stderr

is_logged_in() {
    [[ $(grep -aE "^20$phone_number (> RCF login|. URQ)" "$scratch/server1.log" | tail -n 1) == *RCF* ]]
}

# The craft menu can only be left with its last soft key, which is the third one while text is being entered.
leave_menus() {
    act "key sk3 sk4 sk4 sk4 phone"
}

# Takes one step towards the login, from any state: a partly completed form, an error message, or a call without a user.
gets_logged_in() {
    is_logged_in && return
    act lamps
    case $(bench text) in
    *"Enter Extension"*) bench key sk2 2 0 "$phone_number" ok ;; # the second soft key clears
    *"Enter Password"*) bench key sk2 1 2 3 4 ok ;;
    *Login*) bench key sk1 ;;
    *"Feature List"*) log_off ;; # after a minute at the login screen the phone has registered without a user
    *) leave_menus && hang_up ;;
    esac
    sleep 1 && false
}

# First ends any call on the first line, since all lines may have a call, and then dials there.
calls_the_tone() {
    local step
    leave_menus
    for step in "hook off" "key line1" "hook on" "hook off" "key 6 0 1"; do
        act "$step" && sleep 0.4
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
    read -ra all_keys < <(bench key | sed 's/ handset / /') # the hook switch is not a key here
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

