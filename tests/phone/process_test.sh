#!/bin/bash
# Tests the phone's process: a dump, other log levels, saving, a restart and the exit.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

log=$PHONE_ROOT/log
data=$PHONE_ROOT/VelorDir/customerdata
dump=$PHONE_ROOT/tmp/logs/53x1_dump

# dump_says PATTERN: waits until a new dump matches
dump_says() {
    rm -f "$dump"
    kill -INT "$phone"
    until_true grep -E "$1" "$dump"
}

start_phone 5341
bench set DOT1XPSWD=open-sesame
dump_says "APPLICATION [0-9]+ tPidWaiter"
for module in EEProm tWdSignalHandler CDataMgr; do
    grep -Eq "APPLICATION [0-9]+ $module" "$dump" || fail "the dump lacks $module"
done
! grep -q open-sesame "$dump" "$log" || fail "a password is shown"

printf 'Section CNG\nFLAG 1\nSection Logger\n5 EVENTS 4\n' >"$data/LMM.config"
kill -HUP "$phone"
until_true grep "reload signal(1)" "$log"
dump_says "key: 5 +name: EVENTS +severity: 4"

for signal in QUIT USR1 PIPE ALRM CHLD XFSZ; do
    kill -"$signal" "$phone"
done

# "tConfig" saves a change after five seconds.
bench set DOT1XID=changed
until_true grep changed "$data/config.ini"

bench set MYCERTRENEW=6
(umask 077 && echo "restart NULL" >"$PHONE_ROOT/tmp/invoke.dat")
kill -USR2 "$phone"
until_shows "Restarting..."
status=0
wait "$phone" || status=$?
((status == 75)) || fail "a restart ended with status $status"
steps=$(grep -Eo "REBOOTING|logrotate -f|message 177|Error 2 sending" "$log" | paste -sd,)
[[ $steps == "REBOOTING,logrotate -f,message 177,Error 2 sending" ]] || fail "the steps of the restart: $steps"

start_phone 5341
[[ $(bench get MYCERTRENEW) == 6 ]] || fail "the restart lost a setting"
grep -aq "Restart: Reboot from tConfig" "$PHONE_ROOT/VelorDir/application/LogFiles/logrst" || fail "nobody can tell why it has restarted"
timeout 30 "$PHONE_BUILD/deskphone" >"$PHONE_ROOT/second" && fail "a second phone shares the root"
grep -q "already runs" "$PHONE_ROOT/second" || fail "a second phone does not say why it ends"
bench set MYCERTRENEW=7
stop_phone

# A crash is recorded.
start_phone 5341
kill -SEGV "$phone"
wait "$phone" && fail "a fault does not end the phone"
rm -f "$scratch"/sanitizer.*  # they report the crash as well
start_phone 5341
grep -q "The phone has crashed: signal 11 .* in .*, release [0-9]" "$log" || fail "nobody can tell that it has crashed"
stop_phone
start_phone 5341
[[ $(bench get MYCERTRENEW) == 7 ]] || fail "the end lost a setting"
