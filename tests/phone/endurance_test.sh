#!/bin/bash
# Rounds of login, loss of the link and log-off leave nothing behind. ROUNDS=100 for a longer run.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"

round() {
    log_in 201
    until_server_says "201 < 05 38 00 81"
    server close 201 fin
    until_server_says "201 < 05 38 00 81"
    log_off
    until_server_says "201 < URQ"
    until_shows "Enter Extension"
    bench key sk2
}

held() {
    echo "$(find "/proc/$phone/task" -mindepth 1 -maxdepth 1 | wc -l) threads," \
        "$(find "/proc/$phone/fd" -mindepth 1 | wc -l) descriptors"
}

holds() {
    [[ $(held) == "$1" ]]
}

start_server "profile exchange"
start_phone
round
before=$(held)
echo "After the first round: $before, $(grep VmRSS "/proc/$phone/status")"
for ((i = 1; i < ${ROUNDS:-5}; i++)); do
    round
done
echo "After the last: $(held), $(grep VmRSS "/proc/$phone/status")"
until_true holds "$before"
stop_phone
