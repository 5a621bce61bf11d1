#!/bin/bash
# Audio in both directions with every codec, in clear and encrypted.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/sound.sh"

start_server
log_in_phone 1 5341
log_in_phone 2 5311

while read -r codec milliseconds media name; do
    server codec "$codec" "$milliseconds"
    server media "$media"
    make_call
    audio_shows "codec: $name" >/dev/null || fail "$codec is not in use"
    end_call
done <<END
g711u 20 srtp pcmu
g711a 30 aes pcma
g722 20 plain G722
g726 20 srtp G726
g729 60 plain G729
END
