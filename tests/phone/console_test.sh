#!/bin/bash
# Nobody reads the console: the phone must still start, save its settings and exit. After a crash, its output must still
# be printed.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

log=$PHONE_ROOT/log
: >"$log"
mkfifo "$scratch/console"
ulimit -c 0
exec 3<>"$scratch/console"

start_with_full_console() {
    dd if=/dev/zero of="$scratch/console" oflag=nonblock bs=4096 2>/dev/null || true
    "$PHONE_BUILD/deskphone" >"$scratch/console" 2>&1 3>&- &
    phone=$!
    until_true grep -x tAppMon -r "/proc/$phone/task" --include=comm --exclude-dir={fd,fdinfo,net,ns,attr}
}

start_with_full_console
bench set DOT1XID=unheard
until_true grep unheard "$PHONE_ROOT/VelorDir/customerdata/config.ini"
stop_phone

start_with_full_console
kill -ABRT "$phone"
cat "$scratch/console" >"$log" 3>&- &
wait "$phone" 2>/dev/null && fail "the crash went unnoticed"
until_true grep -a "Start application" "$log"
