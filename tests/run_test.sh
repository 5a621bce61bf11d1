#!/bin/bash
# ./run builds a phone, starts it with a call server and logs it in, even without a display, and starts it again after a
# restart. A second ./run starts a second phone, and takes over the server when the first ends. Nothing is left running
# after the last one.
PHONE_BUILD=$(dirname "$0")/../build/run
mkdir -p "$PHONE_BUILD"
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone/sound.sh"
export PHONE_DESK=$scratch/desk
declare -A runs
trap 'for run in "${runs[@]}"; do kill -TERM "$run" && wait "$run" || true; done; clean_up' EXIT

at_run() {
    PHONE_ROOT=$scratch/phone$1
}

# start_run N MODEL: waits until its phone is logged in
start_run() {
    at_run "$1"
    mkdir -p "$PHONE_ROOT"
    ln -s console.log "$PHONE_ROOT/log"
    env -u DISPLAY -u WAYLAND_DISPLAY -u QT_QPA_PLATFORM PHONE_MODEL="$2" "$source_directory/run" \
        >"$scratch/server-run$1.log" 2>&1 &
    runs[$1]=$!
    until grep -qs "model $2, extension 20$1" "$scratch/server-run$1.log"; do  # the build may take long
        kill -0 "${runs[$1]}" 2>/dev/null || fail "./run has ended before it started the phone"
        sleep 1
    done
    until_shows "Send All"
}

end_run() {
    kill -TERM "${runs[$1]}"
    wait "${runs[$1]}" || fail "./run ended with status $?"
    unset "runs[$1]"
    [[ -s $scratch/phone$1/VelorDir/customerdata/config.ini ]] || fail "the settings were not saved"
}

# has_logged TIMES TEXT: returns whether the log has TEXT at least this often
has_logged() {
    (($(grep -c "$2" "$PHONE_ROOT/log") >= $1))
}

start_run 1 5311
grep -q "bench screen" "$scratch/server-run1.log" || fail "it does not say how to see the screen"
(umask 077 && echo "restart NULL" >"$PHONE_ROOT/tmp/invoke.dat")
pkill -USR2 --parent "${runs[1]}" --full deskphone
until_true has_logged 2 "The signalling channel is active"

start_run 2 5341
bench hook off
until_true sounds handset
type_digits 201
at_run 1 && until_shows Ben
at_run 2 && bench hook on

end_run 1
until_true has_logged 2 "The signalling channel is active"
bench hook off
until_true sounds handset
end_run 2
pgrep -f "callserver .*$PHONE_DESK" && fail "the call server outlives the last run"
echo "1 passed, 0 failed"
