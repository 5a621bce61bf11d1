# shellcheck shell=bash
# For tests of calls: what a user does at one of several phones, and what he sees there.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/server.sh"

# on N WORDS...: "./bench WORDS..." at that phone
on() {
    at_phone "$1"
    bench "${@:2}"
}

has_all() {
    local state text
    state=$(bench text && bench lamps)
    for text; do
        if [[ $text == '!'* ]]; then
            [[ $state != *"${text:1}"* ]] || return
        else
            [[ $state == *"$text"* ]] || return
        fi
    done
}

# sees N TEXT...: waits until screen and lamps of that phone say all of them at once, and none that begins with "!"
sees() {
    at_phone "$1"
    until_true has_all "${@:2}"
}

is_idle() {
    sees "$1" "Feature List" "!green" "!speaker"
}

# stimulus EXTENSION HEX...: one frame
stimulus() {
    local octets="${*:2}"
    server send "$1" "${octets// /}"
}

# Phone 1 is a 5341 and phone 2 a 5311, whose rows have the keys on the right.
call_and_answer() {
    on 1 hook off
    sees 1 "Clear" "line1 red: on" "line1 green: on"
    on 1 key 2 0
    sees 1 $'\n20\n'
    on 1 key 2
    sees 1 "Ben 202"
    sees 2 "Incoming Call" "Anna 201" "Answer" "line5 green: flash" "!line5 red"
    on 2 "$@"
    sees 2 "Active Call" "Anna 201" "0:0" "Hold  Conf  Transfer  Drop" "line5 red: on" "line5 green: on"
}

hang_up() {
    on 1 hook on
    is_idle 1
    is_idle 2
}

# The same at a server that names the state of a call, and at one that only lights lamps.

simple_calls() {
    call_and_answer hook off
    on 1 key sk1
    sees 1 "Resume" "line1 green: wink" "!line1 red"
    on 1 key sk1
    sees 1 "Active Call" "Ben 202" "line1 red: on"
    hang_up
    on 2 hook on

    for key in speaker line5 sk1; do
        call_and_answer key $key
        sees 2 "speaker: on"
        hang_up
    done

    # Dialled on hook. The other is ignored, and then finds the line busy.
    on 2 key 2
    sees 2 "Clear" "speaker: on"
    on 2 key 0 1
    sees 2 "Anna 201"
    sees 1 "Incoming Call" "Ben 202"
    on 1 key sk3
    sees 2 "Drop"
    on 2 key sk4
    is_idle 1
    sees 2 "Redial"
    stimulus 202 A3801A49  # a locked station does not tell whom it has called
    sees 2 "!Redial"
    stimulus 202 A3801A4A
    sees 2 "Redial"
    on 1 key right sk1
    sees 1 "forward: on" "line1 green: on"
    on 2 key line5
    sees 2 "Clear"
    on 2 key 2 0 1
    until_server_says "202 < 05 38 00 7F 81"
    sees 2 "Active Call" $'\n201'
    on 2 key speaker
    is_idle 2
    on 1 key sk1 sk4
    sees 1 "Feature List" "!forward"

    stimulus 201 6F000C
    sees 1 "message: on" "ringer: on"
    on 1 key message
    sees 1 "Echo 600"
    stimulus 201 60000C
    on 1 key speaker
    sees 1 "Feature List" "!message"
}

several_calls() {
    call_and_answer hook off
    server ring 201
    sees 1 "Ben 202" "Echo 600" "Ans Hold" "line2 green: flash"
    on 1 key sk1
    sees 1 "Active Call" "line1 green: wink" "line2 red: on"
    on 1 key sk4
    sees 1 "!Echo" "line1 green: wink"
    on 1 key line1
    sees 1 "Active Call" "line1 red: on"

    # A conference that is given up, then one that is made and loses its third party.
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
