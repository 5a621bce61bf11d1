# shellcheck shell=bash
# For tests of calls: presses keys on one of several phones, and checks what its display shows.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/server.sh"

# on N WORDS...: runs "./bench WORDS..." for phone N
on() {
    at_phone "$1"
    bench "${@:2}"
}

# says_all STATE TEXT...: returns whether STATE contains each TEXT, and none that begins with "!"
says_all() {
    local state=$1 text
    for text in "${@:2}"; do
        if [[ $text == '!'* ]]; then
            [[ $state != *"${text:1}"* ]] || return
        else
            [[ $state == *"$text"* ]] || return
        fi
    done
}

has_all() {
    says_all "$(bench text && bench lamps)" "$@"
}

# sees N TEXT...: waits until the screen and lamps of phone N show each TEXT, and none that begins with "!"
sees() {
    at_phone "$1"
    until_true has_all "${@:2}"
}

is_idle() {
    sees "$1" "Feature List" "!green" "!speaker"
}

is_on_hook_for_server() {
    [[ $(grep -E "^20$1 < 05 38 00 8[01] " "$scratch/server1.log" | tail -n 1) == *01 ]]
}

# has_hung_up N: waits until the server knows, too. Otherwise a late on-hook report would end the next call.
has_hung_up() {
    is_idle "$1"
    until_true is_on_hook_for_server "$1"
}

# stimulus EXTENSION HEX...: sends a frame
stimulus() {
    local octets="${*:2}"
    server send "$1" "${octets// /}"
}

# Phone 1 is a 5341. Phone 2 is a 5311, whose line keys are on the right.
PARTY=([1]="Anna 201" [2]="Ben 202")
LINE=([1]=line1 [2]=line5)

# start_two_phones SERVER_LINE
start_two_phones() {
    start_server "$1"
    log_in_phone 1 5341 MSGNUM=600
    log_in_phone 2 5311
    is_idle 1
    is_idle 2
}

# take N WAY: takes a line with "handset", "speaker", "line" or a soft key
take() {
    case $2 in
    handset) on "$1" hook off ;;
    line) on "$1" key "${LINE[$1]}" ;;
    *) on "$1" key "$2" ;;
    esac
}

# call FROM WAY: calls the other phone, and waits until it rings. The soft key is Redial.
call() {
    local from=$1 to=$((3 - $1))
    take "$from" "$2"
    if [[ $2 != sk1 ]]; then
        sees "$from" "Clear" "${LINE[from]} red: on" "${LINE[from]} green: on"
        on "$from" key 2 0
        sees "$from" $'\n20\n'
        on "$from" key "$to"
    fi
    sees "$from" "Active Call" "${PARTY[to]}"
    sees "$to" "Incoming Call" "${PARTY[from]}" "Answer" "${LINE[to]} green: flash" "!${LINE[to]} red"
}

# answer N WAY: answers a call
answer() {
    take "$1" "$2"
    sees "$1" "Active Call" "${PARTY[3 - $1]}  0:" "Hold  Conf  Transfer  Drop" "${LINE[$1]} red: on" "${LINE[$1]} green: on"
}

# The following calls are made with a server that sends call states, and with one that only lights lamps.

# calls_each_way FIRST_CALLER: both phones call each other in turn
calls_each_way() {
    local from=$1 to way
    for way in handset speaker line sk1; do
        to=$((3 - from))
        call "$from" $way
        answer $to $way
        [[ $way == handset ]] || sees $to "speaker: on"
        on "$from" key sk4
        is_idle $to
        on 1 hook on
        on 2 hook on
        has_hung_up 1
        has_hung_up 2
        sees "$from" "Redial"
        from=$to
    done
}

calls_that_fail() {
    # Dialled on hook, faster than the server responds. The call is not answered, and is treated as missed.
    on 1 set PHNVISUALALERT=1
    on 2 key 2 0 1
    sees 2 "Active Call" "Anna 201  0:" "speaker: on"
    sees 1 "Incoming Call" "Ben 202" "ringer: flash" "!history"
    on 1 key sk3
    sees 1 "line1 green: flash" "!ringer"
    on 2 key sk4
    has_hung_up 2
    sees 1 "Feature List" "!green" "history: on"

    stimulus 202 A3801A49 # a locked station does not show whom it has called
    sees 2 "!Redial"
    stimulus 202 A3801A4A
    sees 2 "Redial"

    # With "Send All", the line is busy.
    on 1 key right sk1
    sees 1 "forward: on" "line1 green: on"
    on 2 key 2 0 1
    sees 2 "Active Call" "Anna 201 Busy  0:"
    on 2 key speaker
    has_hung_up 2
    on 1 key sk1 sk4
    sees 1 "Feature List" "!forward"
}

waiting_message() {
    stimulus 201 6F000C
    sees 1 "message: on" "ringer: on"
    on 1 key message
    sees 1 "Echo 600" "speaker: on"
    stimulus 201 60000C
    on 1 key speaker
    sees 1 "Feature List" "!message"
}

several_calls() {
    call 1 handset
    answer 2 handset
    on 1 key sk1
    sees 1 "Resume" "line1 green: wink" "!line1 red"
    on 1 key sk1
    sees 1 "Active Call" "Ben 202" "line1 red: on"

    server ring 201
    sees 1 "Ben 202" "Echo 600" "Ans Hold" "line2 green: flash"
    on 1 key sk1
    sees 1 "Active Call" "line1 green: wink" "line2 red: on"
    on 1 key sk4
    sees 1 "!Echo" "line1 green: wink"
    on 1 key line1
    sees 1 "Active Call" "line1 red: on"

    # A conference is cancelled. Another one is set up, and loses its third party.
    on 1 key sk2
    sees 1 "Cancel" "line1 green: flutter" "line2 red: on"
    on 1 key sk4
    sees 1 "Active Call" "line1 red: on" "!line2"
    on 1 key sk2
    sees 1 "Cancel" "line2 red: on"
    on 1 key 6 0 0
    sees 1 "Join" "Echo 600"
    on 1 key sk1
    sees 1 "Conference Call" "Add" "!line1"
    on 1 key sk3
    sees 1 "Active Call" "Ben 202"

    on 1 key sk3
    sees 1 "transfer destination" "line1 red: on"
    on 1 key 6 0 0
    sees 1 "Complete" "Echo 600"
    on 1 key sk1
    is_idle 1
    sees 2 "Active Call" "Echo 600"
}
