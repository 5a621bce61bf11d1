#!/bin/bash
# The phone fetches whom to trust and its own certificate, asks for the password, and from then on proves itself.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/certificates.sh"

issue desk17 office 3 400
openssl pkcs12 -export -in desk17.pem -inkey desk17.key -certfile office.pem -passout pass:gdjw \
    -out "/run/www/$serial.p12"
mkdir -p "$PHONE_ROOT/usr/bin"
cat >"$PHONE_ROOT/usr/bin/ZELTSiteCertManage" <<'END'
#!/bin/sh
echo "$#: $*" >>/run/installed
END
chmod +x "$PHONE_ROOT/usr/bin/ZELTSiteCertManage"
# shellcheck disable=SC2016
settings "TRUSTCERTS office.pem" 'PKCS12URL $SERIALNO.p12' "ZELT_SITE_CERTS lost.pem,office.pem" \
    'ZELT_SITE_AUTH_FACTOR "abc;touch /run/x"'
serve_files office

switch_on "PHONE_MODEL=${PHONE_MODEL:-5341}"
until_shows "PKCS#12 password="
bench key 4 3
keep_picture pkcs12-password
bench key ok
until_shows "Incorrect password"
keep_picture pkcs12-refused
bench key sk1
until_shows "PKCS#12 password="
bench key 4 3 5 9 sk3
within 60 has_started
grep "^https .* 200" /run/access.log && fail "the server takes a phone without a certificate"
[[ $(</run/installed) == "2: --delete all"$'\n'"4: --add "*"/ZELTcert2 --saf abc;touch /run/x" ]] ||
    fail "the site's certificates: $(</run/installed)"
expect_no_secret gdjw "abc;touch"

restart_phone
grep "^https GET /53x1Hupgrade.txt .* 200 CN=desk17" /run/access.log || fail "the phone does not prove itself"
grep -e "\.p12" /run/access.log && fail "the certificate is fetched again"

settings "TRUSTCERTS office.pem" 'PKCS12URL ""'
restart_phone
restart_phone
grep CN=desk17 /run/access.log && fail "the phone has not given its certificate up"
stop_phone
