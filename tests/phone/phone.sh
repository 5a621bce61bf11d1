# shellcheck shell=bash
# Runs a whole phone for a test, and controls it as a user would. Source this, and then for example:
#
#   start_phone 5311
#   bench key menu
#   until_shows "Options"
#
# To run a test by hand: PHONE_BUILD=build/run tests/phone/NAME_test.sh
set -euo pipefail
source_directory=$(dirname "$(dirname "$(dirname "$(readlink -f "${BASH_SOURCE[0]}")")")")
PHONE_BUILD=$(readlink -f "${PHONE_BUILD:-$source_directory/build/test}")
scratch=$(mktemp -d)
PHONE_ROOT=$scratch/phone1
mkdir "$PHONE_ROOT"
export PHONE_BUILD PHONE_ROOT QT_QPA_PLATFORM=offscreen
export PHONE_AUDIO=none  # a test must not play or record sound on the machine
for options in ASAN_OPTIONS UBSAN_OPTIONS TSAN_OPTIONS; do
    export "$options=${!options:-} log_path=$scratch/sanitizer"
done
phone=

# Ends all background jobs of the test. The test fails if a sanitizer has reported anything, in any program.
clean_up() {
    for job in $(jobs -p); do
        kill -KILL "$job" || true
        wait "$job" || true
    done 2>/dev/null
    local reports
    # Undefined behaviour is reported in the program's own output. The leak checker's remark about a thread that ends
    # during its search is not a fault.
    reports=$({ cat "$scratch"/sanitizer.*; grep -h "runtime error: " "$scratch"/{phone*/log,*.log}; } 2>/dev/null |
        grep -v "Unable to get registers from thread") || true
    rm -rf "$scratch"
    [[ ! $reports ]] || { echo "$reports" >&2 && exit 1; }
}
trap clean_up EXIT

fail() {
    echo "$1" >&2
    echo "--- the screen" >&2
    bench text >&2 || true
    echo "--- the log" >&2
    tail -n 50 "$PHONE_ROOT/log" >&2
    tail -v -n 40 "$scratch"/server*.log >&2 2>/dev/null || true
    exit 1
}

# The script takes three times as long as its program, so it is used only where it is needed.
bench() {
    case $1 in
        key | hook | text | lamps | display | get | audio) "$PHONE_BUILD/bench" "$@" ;;
        *) "$source_directory/bench" "$@" ;;
    esac
}

# within SECONDS COMMAND...: repeats the command until it succeeds. Uses the real time, since the phone does, too.
within() {
    local end=$((SECONDS + $1))
    until "${@:2}" >/dev/null 2>&1; do
        ((SECONDS < end)) || fail "in vain: ${*:2}"
        sleep 0.1
    done
}

# until_true COMMAND...: waits until the command succeeds, with a timeout. On a busy machine a startup can take a
# minute.
until_true() {
    within 150 "$@"
}

shows() {
    bench text | grep -F -- "$1"
}

# until_shows TEXT: waits until the screen shows TEXT
until_shows() {
    until_true shows "$1"
}

# choose TEXT: selects this row of a menu that has just opened. The row must be visible.
choose() {
    local row
    until_shows "$1"
    row=$(bench text | tail -n +3 | grep -n -m 1 -F -- "$1" | cut -d: -f1)
    for ((; row > 1; row--)); do
        bench key down
    done
    bench key ok
}

until_booted() {
    until_true grep "The phone has started" "$PHONE_ROOT/log"
}

# start_phone [MODEL [NAME=VALUE...]]: waits until it has started. The settings are applied as if from a file server.
start_phone() {
    local fast=()
    if (($# > 1)); then
        fast=(-fast)
        mkdir -p "$PHONE_ROOT/tmp"
        printf '%s\n' "${@:2}" | sed 's/=/ /' >"$PHONE_ROOT/tmp/settings_backup.txt"
    fi
    : >"$PHONE_ROOT/log"  # otherwise the previous startup could be mistaken for this one
    PHONE_MODEL=${1:-5341} "$PHONE_BUILD/deskphone" "${fast[@]}" >"$PHONE_ROOT/log" 2>&1 &
    phone=$!
    until_booted
}

until_restarts() {
    local status=0
    until_true grep "to be started again" "$PHONE_ROOT/log"
    wait "$phone" || status=$?
    ((status == 75)) || fail "the phone ended with status $status"
}

# Prevents the phone from setting its user's data aside, as if its flash were full.
fill_flash() {
    # The phone sets no data aside before it has stored whose they are.
    until_true test -f "$PHONE_ROOT/VelorDir/customerdata/absentUsers/owner"
    mkdir -p "$PHONE_ROOT/VelorDir/customerdata/absentUsers/aside.new/x"
}

empty_flash() {
    rm -r "$PHONE_ROOT/VelorDir/customerdata/absentUsers/aside.new"
}

# Ends the phone as a user would, so that it saves its settings.
stop_phone() {
    kill -TERM "$phone"
    wait "$phone" || fail "the phone ended with status $?"
    phone=
}
