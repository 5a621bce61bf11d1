#!/bin/bash
# A user's data is transferred to another phone by nginx with DAV. The next user of the first phone sees none of it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../menu.sh"
. "$(dirname "$0")/fileServer.sh"
HERS=$www/br/201_53xxdata.txt
FAVOURITE=$'HOMEFAV01=202\x1f\x1fWmd'

# file_has TEXT [FILE]
file_has() {
    iconv -f UTF-16 "${2:-$HERS}" | grep -F -- "$1"
}

in_utf16() {
    printf '%s\r\n' "$@" | iconv -f UTF-8 -t UTF-16LE
}

start_server
printf '%s\n' "u:{PLAIN}p" "$block.1:{PLAIN}1234" >"$scratch/users"
HTTP_AT=$block.1:8080 HTTPS_AT=$block.1:8443 serve_files \
    "location /br/ { dav_methods PUT DELETE; create_full_put_path on; auth_basic r; auth_basic_user_file users; }"

# A phone with a touch screen has stored a weather location in the user's file.
mkdir "$www/br"
in_utf16 $'\xef\xbb\xbfWeather Location ID=Basel' >"$HERS"
start_phone 5308 "BRURI=http://u:p@$block.1:8080/br" CLEAR_EXTPSWD_ON_LOGOUT=1 UNNAMEDSTAT=0
log_in 201
until_logged_in 201
until_true is LASTRETRIEVAL 2
press contacts "Press New"
press sk1 "Use dialpad"
bench key 9 6 3 down 2 0 2 ok
until_true file_has ABKNAME001=Wmd
until_true file_has "ID=Basel"
settings line1 line4 sk1
until_true file_has "Call Timer=0"
relabel
until_true file_has PHNLABEL02=Jw
have_a_call
until_true file_has CLNAME001=Echo

log_out
log_in 202
until_logged_in 202
until_true grep -F "202_53xxdata.txt 404" "$scratch/requests"
until_true is LASTRETRIEVAL 2
settings line4 line1 sk2 # this user's own backup shows all data that the phone has for them
until_true test -e "$www/br/202_53xxdata.txt"
! file_has "=" "$www/br/202_53xxdata.txt" | grep -vE "^(LOGTDFORMAT|File Name|Written By)=" || fail "the next user has got that"
is PHNTIMERS 1 || fail "her option has stayed"
stop_phone

# A phone with a touch screen has added a favourite. The next phone uses HTTPS, authenticates with the user's telephone
# password, and has an administrator's menu.
in_utf16 "$FAVOURITE" >>"$HERS"
in_utf16 $'\xef\xbb\xbfAMTYPE01=1' AMLBL01=Canteen AMDATA01=http://canteen/ >"$www/VelorMenuAdmin.txt"
at_phone 2
mkdir -p "$PHONE_ROOT/VelorDir/customerdata/certs"
cp "$www/ca.pem" "$PHONE_ROOT/VelorDir/customerdata/certs/trustcerts.txt"
echo ca.pem >"$PHONE_ROOT/VelorDir/customerdata/certs/tcfname.txt"
start_phone 5341 "BRURI=https://$block.1:8443/br" BRAUTH=1 "AMADMIN=http://$block.1:8080"
log_in 201
until_logged_in 201
until_true is LASTRETRIEVAL 2
until_shows "Jw"
is PHNTIMERS 0 || fail "her option has not come"
press contacts Wmd
press history Echo
press menu Canteen

rm "$HERS"
bench key line2 line4 line1 sk2
for line in ABKNAME001=Wmd "$FAVOURITE" "Call Timer=0" PHNLABEL02=Jw CLNAME001=Echo; do
    until_true file_has "$line"
done
