#!/bin/bash
# A phone with corrupt files or a full file system reports that, keeps running and does not lose its settings.
# shellcheck source-path=SCRIPTDIR
if [[ ! ${OWN_MOUNTS:-} ]] && unshare --map-root-user --mount true 2>/dev/null; then
    OWN_MOUNTS=1 exec unshare --map-root-user --mount "$0"
fi
. "$(dirname "$0")/phone.sh"

flash=$PHONE_ROOT/VelorDir
mkdir "$flash"
if [[ ${OWN_MOUNTS:-} ]]; then
    mount -t tmpfs -o size=1m flash "$flash"
    trap 'umount --lazy "$flash"; clean_up' EXIT
fi

says() {
    until_true grep -F "$1" "$PHONE_ROOT/log"
}

start_phone 5341
bench set MYCERTRENEW=5
stop_phone

for file in customerdata/config.ini customerdata/LMM.config application/LogFiles/{logevt,logstartup} nvdata/eeprom; do
    printf '\377\376 no such \0 thing %.0s' {1..20} >"$flash/$file"
done
start_phone 5341
says "logstartup is damaged"
says "logrst is damaged"
until_true grep "Reading from backup ini" "$flash/application/LogFiles/logevt"
[[ $(bench get MYCERTRENEW) == 5 ]] || fail "a damaged file loses the settings"
kill -HUP "$phone"
says "LMM:Error - 1: Invalid declaration in none section."
stop_phone

if [[ ! ${OWN_MOUNTS:-} ]]; then
    echo "A full file system is left out: this user may not mount one."
    exit
fi
start_phone 5341
bench set DOT1XID=settled
until_true grep settled "$flash/customerdata/config_bkup.ini"  # no save is pending, which would create a new backup
rm -f "$flash"/customerdata/{LMM.config,config_bkup.ini}  # otherwise the space of the backup would be enough for a save
cat /dev/zero >"$flash/ballast" 2>/dev/null || true
bench set MYCERTRENEW=6
kill -TERM "$phone"
! wait "$phone" || fail "it ended as if all were saved"
says "No space left on device"
says "The settings could not be saved."

cat /dev/zero >>"$flash/ballast" 2>/dev/null || true
start_phone 5341
[[ $(bench get MYCERTRENEW) == 5 ]] || fail "the settings that were saved before are lost"
[[ -s $flash/customerdata/LMM.config || ! -e $flash/customerdata/LMM.config ]] || fail "an empty LMM.config stays behind"
