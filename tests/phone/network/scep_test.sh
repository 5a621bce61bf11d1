#!/bin/bash
# The phone enrols with scepserver, and authenticates with its new certificate to nginx, and to hostapd by EAP-TLS. Both
# accept only what Debian's OpenSSL accepts.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/authenticator.sh"
. "$(dirname "$0")/fileServer.sh"
. "$(dirname "$0")/responder.sh"
depot=$scratch/depot
ENROLMENT=("TRUSTCERTS ca.pem" "MYCERTURL http://10.5.0.1:2016/scep")

# serve_scep CHALLENGE: starts the server with this challenge password
serve_scep() {
    scepserver -depot "$depot" -port 2016 -challenge "$1" -allowrenew 0 >"$scratch/server-scep.log" 2>&1 &
    authority=$!
}

ip link set lo up
scepserver ca -init -depot "$depot" -keySize 2048 >/dev/null
serve_files_to "$depot/ca.pem"
serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=10.5.0.1,TLSSRVR=10.5.0.1

# The authority starts later than the phone, which retries automatically.
publish_settings "${ENROLMENT[@]}" "SCEPPASSWORD guesswork"
switch_on
until_booted
logged "for want of an answer" || fail "the phone does not miss the authority"
serve_scep opensesame
until_true grep PKIOperation "$scratch/server-scep.log"
[[ ! -s $depot/index.txt ]] || fail "the server takes any challenge"

# After a rejection, the phone also retries, in case the authority now accepts the request.
end_server "$authority"
serve_scep guesswork
serial=$(bench get PHONESN)
certificate=$PHONE_ROOT/VelorDir/customerdata/certs/mycert-01.p12
until_true test -e "$certificate"
grep "CN=$serial" "$depot/index.txt" || fail "the certificate is not the authority's"
expect_no_secret guesswork
stop_phone
end_server "$authority"
: >"$depot/index.txt"
rm "$certificate"
serve_scep opensesame

publish_settings "${ENROLMENT[@]}" "SCEPPASSWORD opensesame" "DOT1XSTAT 1" "DOT1XEAPS TLS"
echo "* TLS" >/run/users
start_authenticator "ca_cert=$depot/ca.pem" "server_cert=$scratch/files.pem" \
    "private_key=$scratch/files.key"
switch_on
until_booted
grep "CN=$serial" "$depot/index.txt" || fail "nothing was issued"
until_true grep CTRL-EVENT-EAP-SUCCESS /run/hostapd.log
expect_no_secret opensesame
[[ ! $(find "$PHONE_ROOT/run/8021X" "$PHONE_ROOT/VelorDir/customerdata/certs" -type f -perm /077) ]] ||
    fail "others can read the phone's key"
# The server's own certificate must be the first of the chain.
until_true eval "openssl x509 -noout -subject -in '$PHONE_ROOT/tmp/dot1xServer.crt' | grep files.office.example"

# After a power failure, the phone is accepted again, without another enrolment.
kill -KILL "$phone"
wait "$phone" || true
: >/run/hostapd.log
forget_requests
switch_on
until_booted
until_true grep CTRL-EVENT-EAP-SUCCESS /run/hostapd.log
expect_client "$serial"
(($(wc -l <"$depot/index.txt") == 1)) || fail "the phone has enrolled again"

# Next, the OCSP responder starts later than the phone, which accepts no certificate unchecked.
bench set OCSP_ENABLED=1
bench set OCSP_ACCEPT_UNK=0
bench set OCSP_URI=http://10.5.0.1:2560/
stop_phone
switch_on
until_true logged "802.1X: the server's certificate is refused"
listed files V
respond_as office
until_booted
is_authorised || fail "the phone has given the network up"
stop_phone
