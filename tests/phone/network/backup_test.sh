#!/bin/bash
# A user's data follow her from one phone to another, by nginx with DAV; the next user of the first finds none of them.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/fileServer.sh"

file_has() {
    iconv -f UTF-16 "$www/br/201_53xxdata.txt" | grep -F -- "$1"
}

is() {
    [[ $(bench get "$1") == "$2" ]]
}

# settings LINE_KEY: that row of "Options & Settings"
settings() {
    bench key phone menu
    until_shows "Options & Settings"
    bench key ok "$1"
}

start_server
printf '%s\n' "u:{PLAIN}p" "$block.1:{PLAIN}1234" >"$scratch/users"
HTTP_AT=$block.1:8080 HTTPS_AT=$block.1:8443 serve_files \
    "location /br/ { dav_methods PUT DELETE; create_full_put_path on; auth_basic r; auth_basic_user_file users; }"

start_phone 5308 "BRURI=http://u:p@$block.1:8080/br" CLEAR_EXTPSWD_ON_LOGOUT=1
log_in 201
until_true is LASTRETRIEVAL 2
bench key contacts
until_shows "Press New"
bench key sk1
until_shows "Use dialpad"
bench key 9 6 3 down 2 0 2 ok
until_true file_has ABKNAME001=Wmd
settings line1
bench key line4 sk1
until_true file_has "Call Timer=0"
settings line2
bench key line3 line2
until_shows "New label"
bench key sk4 sk1 sk4 2 3 sk2
until_true file_has PHNLABEL02=Ad
bench key phone
server ring 201
until_shows "Incoming Call"
bench hook off
until_shows "Active Call"
bench hook on
until_true file_has CLTYPE001=2

bench key phone menu
until_shows "Log Out"
bench key "line$(bench text | sed -n '/Options & Settings/,/Log Out/p' | wc -l)" sk1
until_server_says "201 < URQ"
log_in 202
until_true grep -F "202_53xxdata.txt 404" "$scratch/requests"
until_true is PHNTIMERS 1
bench key contacts
until_shows "Press New"

# This one speaks HTTPS, shows her telephone password for it, and has an administrator's menu.
at_phone 2
mkdir -p "$PHONE_ROOT/VelorDir/customerdata/certs"
cp "$www/ca.pem" "$PHONE_ROOT/VelorDir/customerdata/certs/trustcerts.txt"
echo ca.pem >"$PHONE_ROOT/VelorDir/customerdata/certs/tcfname.txt"
printf '\xef\xbb\xbfAMTYPE01=1\r\nAMLBL01=Canteen\r\nAMDATA01=http://canteen/\r\n' | iconv -f UTF-8 -t UTF-16LE >"$www/VelorMenuAdmin.txt"
start_phone 5341 "BRURI=https://$block.1:8443/br" BRAUTH=1 "AMADMIN=http://$block.1:8080"
log_in 201
until_shows "Retrieval successful"
until_shows "Ad"
is PHNTIMERS 0 || fail "her option has not come"
bench key contacts
until_shows Wmd
bench key history
until_shows Echo
bench key menu
until_shows Canteen
for line in ABKNAME001=Wmd "Call Timer=0" PHNLABEL02=Ad CLTYPE001=2; do
    file_has "$line" || fail "the server's copy has lost $line"
done
