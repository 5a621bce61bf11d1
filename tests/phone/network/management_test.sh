#!/bin/bash
# An administrator monitors the phone by SNMP, and logs in by SSH after a technician has enabled it on the phone.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/../craft.sh"
. "$(dirname "$0")/fileServer.sh"
ARC=.1.3.6.1.4.1.8072.9999.9999
export MIBS='' SNMP_PERSISTENT_DIR=$scratch

# leaf COMMUNITY NUMBER: returns the value of an SNMP object
leaf() {
    snmpget -v 2c -c "$1" -t 1 -r 0 -Oqv "$address:1161" "$ARC.$2.0" | tr -d '"'
}

reads_model() {
    [[ $(leaf watchers 43) == 5341D01A ]]
}

log_in_by_ssh() {
    ssh -o StrictHostKeyChecking=no -o UserKnownHostsFile=/dev/null -i "$scratch/key" -p 2222 "root@$address" "$@"
}

ssh_is_open() {
    ssh-keyscan -p 2222 "$address" | grep ssh-ed25519
}

ssh_is_closed() {
    [[ $(bench get SSH_STATUS) == 0 ]] && ! ssh_is_open
}

# ask_again_for_ssh STATE: switches SSH off and on in the menu, and saves
ask_again_for_ssh() {
    bench key ok
    until_shows "$1"
    bench key down down down down ok ok sk1
}

mkdir /run/sshd
ssh-keygen -q -t ed25519 -N "" -f "$scratch/key"
mkdir -p "$PHONE_ROOT/VelorDir/nvdata/etc"
printf 'StrictModes no\nAuthorizedKeysFile %s\nClientAliveInterval 600\n' "$scratch/key.pub" \
    >"$PHONE_ROOT/VelorDir/nvdata/etc/sshd_config"

serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1,HTTPSRVR=10.5.0.1
serve_files
publish banner "Only for the staff"
publish_settings "SNMPADD 10.5.0.1" "SNMPSTRING watchers" "SSH_BANNER_FILE http://10.5.0.1/banner"
log_in_at_switch
address=$(bench get IPADD)

until_true reads_model
[[ ! $(leaf others 43) ]] || fail "everybody may read"
snmpwalk -v 2c -c watchers "$address:1161" "$ARC" >"$scratch/walk"
(($(wc -l <"$scratch/walk") > 290)) || fail "leaves are missing: $(tail -n 3 "$scratch/walk")"
kill -KILL "$(pgrep -x snmpd)"
until_true reads_model

ssh_is_closed || fail "SSH is open to all"
bench set PROCPSWD=4711
procedures 4711
open_procedure 4 "Serial Port"
bench key down down down down ok sk1
until_true ssh_is_open
sshd_config=$PHONE_ROOT/VelorDir/nvdata/etc/sshd_config
echo Nonsense >>"$sshd_config"
rm "$www/banner" # the phone has already downloaded it
kill -KILL "$(<"$PHONE_ROOT/run/sshd.pid")"
until_true ssh_is_closed
sed -i /Nonsense/d "$sshd_config"
until_true ssh_is_open
ask_again_for_ssh "Enabled"
mkfifo "$scratch/typed"
log_in_by_ssh "read -r; echo still there" <"$scratch/typed" >"$scratch/session" 2>"$scratch/greeting" &
session=$!
exec 3>"$scratch/typed"
until_true ssh_is_closed
grep -q "Only for the staff" "$scratch/greeting" || fail "no banner"

# If another SSH server cannot start, the phone reports that, and the existing session continues.
echo Nonsense >>"$sshd_config"
ask_again_for_ssh "Active"
until_true logged "Error starting sshd daemon"
until_true ssh_is_closed
echo >&3
wait "$session"
grep -q "still there" "$scratch/session" || fail "the session has ended with the server"
