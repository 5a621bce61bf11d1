#!/bin/bash
# A delegate that is not bound silently does nothing, so all of them must be bound.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

start_phone 5341
! grep -a "^Not part of this phone yet: " "$PHONE_ROOT/log" || fail "nobody binds these delegates"
