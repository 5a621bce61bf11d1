#!/bin/bash
# Starts the phone that is given and lives with it through its signals: a dump, other log levels, the end.
set -euo pipefail
phone=$1
export PHONE_ROOT
PHONE_ROOT=$(mktemp -d)
log=$PHONE_ROOT/log

fail() {
    echo "$1" >&2
    cat "$log" >&2
    exit 1
}

# until_true COMMAND...: waits for it, but not for ever
until_true() {
    for _ in {1..300}; do
        "$@" >/dev/null 2>&1 && return
        sleep 0.1
    done
    fail "in vain: $*"
}

"$phone" >"$log" 2>&1 &
pid=$!
trap 'kill -KILL $pid 2>/dev/null || true; rm -rf "$PHONE_ROOT"' EXIT

dump=$PHONE_ROOT/tmp/logs/53x1_dump
until_true grep -q "The phone has started" "$log"
kill -INT $pid
until_true grep -q "APPLICATION . tPidWaiter" "$dump"

kill -HUP $pid
until_true grep -q "reload signal(1)" "$log"

kill -TERM $pid
status=0
wait $pid || status=$?
((status == 0)) || fail "ended with status $status"
[[ -s $PHONE_ROOT/VelorDir/customerdata/config.ini ]] || fail "the settings were not saved"
