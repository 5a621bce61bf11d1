#!/bin/bash
# Controls the keys, handset, screen and settings of a phone from a shell.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

# expect EXPECTED COMMAND...: compares the output of the command, including errors
expect() {
    local answer
    answer=$("${@:2}" 2>&1) || true
    [[ $answer == "$1" ]] || fail "${*:2}: \"$answer\" instead of \"$1\""
}

# has_counted PATTERN: checks a dump. The keys may still be on their way when it is written.
has_counted() {
    kill -INT "$phone"
    grep -E "^$1 of them dropped" "$PHONE_ROOT/tmp/logs/53x1_dump"
}

start_phone 5308
until_shows "Enter Extension"

bench screen "$PHONE_ROOT/screen.png"
expect "181 x 120" sh -c "od -An -tu1 -j16 -N8 '$PHONE_ROOT/screen.png' | awk '{ print \$4, \"x\", \$8 }'"

bench key 1 '*' up
bench hook off
until_true has_counted "4 keys pressed, 0"
expect 'There is no key "11". ./bench key names them all.' bench key 1 11

# If more than two hundred keys are pressed at once, the phone drops the rest and logs that once.
mapfile -t flood < <(yes down | head -n 600)
bench key "${flood[@]}"
until_true grep "Too many keys" "$PHONE_ROOT/log"
until_true has_counted "604 keys pressed, [0-9]{3}"
expect 1 grep -c "Too many keys" "$PHONE_ROOT/log"

bench set LOGSRVR=192.0.2.1,logs.example.com
expect "192.0.2.1,logs.example.com" bench get LOGSRVR
bench set MYCERTRENEW=5
bench set DOT1XPSWD=secret
expect "*****" bench get DOT1XPSWD
expect "MYCERTRENEW does not take this value." bench set MYCERTRENEW=100
expect 'There is no setting "NOTHING".' bench get NOTHING

stop_phone
expect "No phone answers at $PHONE_ROOT. Start one with ./run" bench text
start_phone 5341
expect 5341 bench get MODEL4
expect 5 bench get MYCERTRENEW
