#!/bin/bash
# A site provides its settings by HTTPS and its software by HTTP. An attacker who answers DHCP requests cannot redirect
# the phones to another file server, until the site itself removes its authorities with a last settings file.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/fileServer.sh"

# start_with OPTION: starts the phone with this DHCP option
start_with() {
    : >"$PHONE_ROOT/log"
    PHONE_OPTION=$1 "$PHONE_BUILD/deskphone" >"$PHONE_ROOT/log" 2>&1 &
    phone=$!
}

ip link set lo up
serve_files "root www/\$scheme;"
mkdir -p "$www/http" "$www/https" "$PHONE_ROOT/VelorStatic/etc"
cp "$www/ca.pem" "$www/https/"
openssl genpkey -algorithm ed25519 -out "$scratch/key.pem"
openssl pkey -in "$scratch/key.pem" -pubout -out "$PHONE_ROOT/VelorStatic/etc/upgrade_key.pem"
image=$(cd "$www/http" && "$source_directory/tools/make-image" 6_7105_01 "$scratch/key.pem" "$scratch/key.pem")
publish https/53x1Hupgrade.txt "SET TRUSTCERTS ca.pem" "SET MSGNUM 77" "SET APPNAME $image"
publish http/53x1Hupgrade.txt "SET MSGNUM 66"

start_with TLSSRVR=127.0.0.1,HTTPSRVR=127.0.0.1
until_restarts
start_with TLSSRVR=127.0.0.1,HTTPSRVR=127.0.0.1
until_booted
expect_setting APPINUSE 6.7105_01
stop_phone

start_with HTTPSRVR=127.0.0.1
until_booted
expect_setting MSGNUM 77
until_true logged "HTTPSRVR: its scripts are not run"
stop_phone

publish https/53x1Hupgrade.txt "SET MSGNUM 77"
start_with TLSSRVR=127.0.0.1
until_booted
stop_phone
start_with HTTPSRVR=127.0.0.1
until_booted
expect_setting MSGNUM 66
stop_phone
