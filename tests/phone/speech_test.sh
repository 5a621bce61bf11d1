#!/bin/bash
# Two people talk: on every transducer, with mute, hold and the volume keys.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/sound.sh"

is_louder_than() {
    (($(level_of 2 handset) > $1 * 14 / 10))
}

start_server
log_in_phone 1 5341
log_in_phone 2 5311
make_call

bench key mute
at_phone 2 && until_true is_silent handset
at_phone 1 && until_true hears 2 handset
bench key mute
at_phone 2 && until_true hears 1 handset

for place in headset speaker; do
    at_phone 1 && bench key $place
    until_true hears 2 $place
    is_silent handset || fail "the handset goes on beside the $place"
    at_phone 2 && until_true hears 1 handset
done
at_phone 1 && bench key speaker

until_shows Hold
bench key sk1
until_true is_silent handset
at_phone 2 && until_true is_silent handset
at_phone 1 && until_shows Resume
bench key sk1
until_true hears 2 handset

nominal=$(level_of 2 handset)
bench key volume+ volume+
until_true is_louder_than "$nominal"
end_call

at_phone 1 && stop_phone && start_phone 5341
until_server_says "201 < 05 38 00 81"
make_call
until_true is_louder_than "$nominal"
