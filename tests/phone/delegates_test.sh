#!/bin/bash
# A delegate that nobody binds behaves like a missing part, in silence. So there must be none.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

start_phone 5341
! grep -a "^Not part of this phone yet: " "$PHONE_ROOT/log" || fail "nobody binds these delegates"
