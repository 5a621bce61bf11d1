#!/bin/bash
# With TLS, the phone sends its password only to a server that has proved its identity.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
. "$(dirname "$0")/certificates.sh"

use_certificate() {
    server profile tls "$scratch/$1.pem" "$scratch/$1.key"
}

# refuses REASON: waits until the phone has logged this reason and shows the login screen
refuses() {
    until_true grep "$1" "$PHONE_ROOT/log"
    until_shows "Press Log In"
    ! server_says "< RRQ" || fail "the password has gone to an impostor"
}

has_had_channels() {
    (($(grep -c "The signalling channel is active" "$PHONE_ROOT/log") == $1))
}

export TZ=UTC # the phone treats the server's time as this time zone, and compares it with the dates of certificates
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

# Validity dates are checked after a server has set the clock.
use_certificate expired
log_in_again 201
until_server_says "201 < 05 38 00 81"
server close 201 fin
refuses "certificate has expired"

use_certificate good
server tts on
log_in_again 201
until_logged_in 201

# The phone is the TLS client even if the server opens the connection.
server close 201 fin
until_server_says "201 > connection"
until_true has_had_channels 3
bench key line1
until_server_says "201 < 05 38 00 60 07"
