#!/bin/bash
# The phone downloads the trusted authorities and its own certificate, prompts for the password, and then uses the
# certificate.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/fileServer.sh"

start_again() {
    stop_phone
    forget_requests
    switch_on
    until_booted
}

start_phone
make_certificate desk17 office
make_pkcs12 desk17 gdjw "$www/$(bench get PHONESN).p12"
stop_phone
mkdir -p "$PHONE_ROOT/usr/bin"
cat >"$PHONE_ROOT/usr/bin/ZELTSiteCertManage" <<'END'
#!/bin/sh
echo "$#: $*" >>/run/installed
END
chmod +x "$PHONE_ROOT/usr/bin/ZELTSiteCertManage"
# shellcheck disable=SC2016
publish_settings "ZELT_SITE_CERTS lost.pem,ca.pem" 'ZELT_SITE_AUTH_FACTOR "abc;touch /run/x"' "TRUSTCERTS ca.pem" \
    'PKCS12URL $SERIALNO.p12'
serve_files_to office.pem
serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=10.5.0.1,TLSSRVR=10.5.0.1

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
until_booted
! was_asked "^https.* 200" || fail "the server takes a phone without a certificate"
[[ $(</run/installed) == "2: --delete all"$'\n'"4: --add "*"/ZELTcert2 --saf abc;touch /run/x" ]] ||
    fail "the site's certificates: $(</run/installed)"
expect_no_secret gdjw "abc;touch"

# If the settings cannot be loaded at startup, no certificate is deleted.
publish 53x1Hupgrade.txt "GET lost.txt"
rm /run/installed
start_again
expect_requests "https://10.5.0.1/53x1Hupgrade.txt 200" "https://10.5.0.1/lost.txt 404"
[[ ! -e /run/installed ]] || fail "the site's certificates: $(</run/installed)"

# The old certificate is used until the password of the new one has been entered. The phone does not wait for that, and
# does not prompt while a user is logging in.
make_certificate desk18 office
make_pkcs12 desk18 gdjw "$www/new.p12"
publish_settings "TRUSTCERTS ca.pem" "PKCS12URL new.p12"
start_again
expect_client desk17
until_true was_asked "new.p12 200"
bench key 2 0 1
until_shows "[  201  ]"
until_shows "PKCS#12 password="
bench key 4 3 5 9 sk3
until_true test -e "$PHONE_ROOT/VelorDir/customerdata/certs/pkcs12_new.p12"

# Without trusted authorities, the phone accepts settings by HTTP again.
publish_settings 'PKCS12URL ""'
start_again
expect_client desk18
start_again
until_true was_asked "^http://10.5.0.1/53x1Hupgrade.txt 200"
! was_asked "^https.* 200" || fail "the phone has not given its certificate up"
stop_phone
