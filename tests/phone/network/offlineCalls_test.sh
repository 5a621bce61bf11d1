#!/bin/bash
# The calls that the server has stored for a user are added to those in the user's backup.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../calls.sh"
. "$(dirname "$0")/fileServer.sh"
MORE=00 LAST=FF

# missed_offline NAME MINUTE END: sends a call from 202 on 10 September 2013
missed_offline() {
    stimulus 201 "02 01 323032 1F $(printf %s "$1" | od -An -tx1) 1F 09 $2 00 0A 09 0D 1F $3"
}

file_has() {
    iconv -f UTF-16 "$www/201_53xxdata.txt" | grep -F -- "$1"
}

start_server
HTTP_AT=$block.1:8080 HTTPS_AT=$block.1:8443 serve_files "dav_methods PUT; if (-f $www/broken) { return 500; }"
log_in_phone 1 5308 "BRURI=http://$block.1:8080/" CALL_LOG_JOURNAL=1
until_true was_asked "201_53xxdata.txt 404"
missed_offline Ben 01 $LAST
sees 1 "history: on"
until_true file_has CLNAME001=Ben # the phone checks twice before it assumes that there is no file

# The backup server is faulty this time. Its file arrives late, and must not remove any of the calls.
log_off
until_server_says "201 < URQ"
sees 1 "Enter Extension" "!history"
touch "$www/broken"
bench key sk2
log_in 201
until_logged_in 201
until_true eval '[[ $(bench get LASTRETRIEVAL) == 3 ]]'
missed_offline Cleo 02 $MORE
missed_offline Dora 03 $LAST
sees 1 "history: on"
bench key history
sees 1 "All Calls" Dora Cleo Ben
rm "$www/broken"
until_true file_has CLNAME003=Ben
