#!/bin/bash
# Each authentication method, with the signalling channel opened by the phone and by the server.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/sessions.sh"

set_up NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
serve 10.5.0.1
for profile in "profile password" "profile exchange" "$TLS"; do
    session "$profile" "tts off"
    session "$profile" "tts on"
done
