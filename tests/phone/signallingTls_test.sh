#!/bin/bash
# Under TLS the phone tells its password only to a server that has proved its name.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
. "$(dirname "$0")/certificates.sh"

use_certificate() {
    server profile tls "$scratch/$1.pem" "$scratch/$1.key"
}

# refuses REASON: at the login screen
refuses() {
    until_true grep "$1" "$PHONE_ROOT/log"
    until_shows "Press Log In"
    ! server_says "< RRQ" || fail "the password has gone to an impostor"
}

try_again() {
    bench key sk1
    until_shows "Enter Extension"
    bench key sk2
    log_in 201
}

start_server
make_authority site
make_authority stranger
make_certificate good site "$block.1"
make_certificate foreign stranger "$block.1"
make_certificate expired site "$block.1" -1
trust site
start_phone

use_certificate foreign
log_in 201
refuses "unable to get local issuer"

# Dates count once a server has set the clock.
use_certificate expired
try_again
until_server_says "201 < 05 38 00 81"
server close 201 fin
refuses "certificate has expired"

use_certificate good
try_again
until_server_says "201 < 05 38 00 81"
bench key line1
until_server_says "201 < 05 38 00 60 07"
