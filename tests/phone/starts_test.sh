#!/bin/bash
# Twenty startups in a row, without privileges.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

as_user=()
if ((EUID == 0)); then
    # This user may read every file, but perhaps not enter the build directory.
    as_user=(setpriv --reuid=65534 --regid=65534 --clear-groups --{inh,ambient}-caps=+dac_read_search)
    chmod 711 "$scratch"
    chown 65534 "$PHONE_ROOT"
fi

for start in {1..20}; do
    : >"$PHONE_ROOT/log"
    HOME=$PHONE_ROOT XDG_RUNTIME_DIR='' "${as_user[@]}" "$PHONE_BUILD/deskphone" >"$PHONE_ROOT/log" 2>&1 &
    phone=$!
    until_booted
    policies=$(cat /proc/"$phone"/task/*/stat 2>/dev/null | awk '{ sub(/.*\) /, ""); print $39 }' | sort -u) || true
    [[ $policies != *[12]* ]] || fail "start $start: real-time scheduling"
    stop_phone
    ! grep -E "msgQ.* failed|Unexpected Msg|does not answer|Cannot|Permission denied" "$PHONE_ROOT/log" ||
        fail "start $start complains"
done
