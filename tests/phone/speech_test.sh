#!/bin/bash
# Audio between two users on every transducer, with mute, hold and the volume keys.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/sound.sh"

# level_is PERCENT: compares the received level with the original
level_is() {
    local level
    level=$(level_of 2 handset) && ((level > 80 * $1 * 9 / 10 && level < 80 * $1 * 11 / 10))
}

start_server
log_in_phone 1 5341
log_in_phone 2 5311
make_call

keep_both_speaking
bench key mute
at_phone 2 && until_true is_silent handset
at_phone 1 && until_true hears 2 handset
bench key mute
at_phone 2 && until_true hears 1 handset

for place in headset speaker; do
    keep_both_speaking
    bench key $place
    until_true hears 2 $place
    is_silent handset || fail "the handset goes on beside the $place"
    at_phone 2 && until_true hears 1 handset
done
keep_both_speaking
bench key speaker
until_true hears 2 handset

until_shows Hold
bench key sk1
until_true is_silent handset
at_phone 2 && until_true is_silent handset
at_phone 1 && until_shows Resume
keep_both_speaking
bench key sk1
until_true hears 2 handset

keep_both_speaking
until_true level_is 100
bench key volume+ volume+
until_true level_is 158  # two steps of 2 dB
end_call

at_phone 1 && stop_phone && start_phone 5341
until_logged_in 201
make_call
until_true level_is 158
