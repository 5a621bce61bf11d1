#!/bin/bash
# ./run builds a phone and starts it, also without a display, starts it again after a restart, and ends with it.
PHONE_BUILD=$(dirname "$0")/../build/run
mkdir -p "$PHONE_BUILD"
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone/phone.sh"
log=$PHONE_ROOT/log

: >"$log"
env -u DISPLAY -u WAYLAND_DISPLAY -u QT_QPA_PLATFORM PHONE_MODEL=5311 "$source_directory/run" >"$log" 2>&1 &
run=$!
trap 'kill -TERM $run 2>/dev/null && wait $run; clean_up' EXIT

# The build takes as long as it takes.
until grep -q "Start application" "$log"; do
    kill -0 $run 2>/dev/null || fail "./run has ended before it started the phone"
    sleep 1
done
until_shows 5311
grep -q "bench screen" "$log" || fail "it does not say how to see the screen"

(umask 077 && echo "restart NULL" >"$PHONE_ROOT/tmp/invoke.dat")
pkill -USR2 --parent $run
has_started_twice() { (($(grep -c "The phone has started" "$log") == 2)); }
until_true has_started_twice

kill -TERM $run
wait $run || fail "./run ended with status $?"
[[ -s $PHONE_ROOT/VelorDir/customerdata/config.ini ]] || fail "the settings were not saved"
echo "1 passed, 0 failed"
