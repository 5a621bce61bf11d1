#!/bin/bash
# The phone enrols at scepserver, and proves itself with what it got: to nginx, and to hostapd by EAP-TLS.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/certificates.sh"

scepserver ca -init -depot depot -keySize 2048 >/dev/null
scepserver -depot depot -port 2016 -challenge opensesame -allowrenew 0 >/run/scep.log 2>&1 &
until_true curl -s http://127.0.0.1:2016/
serve_files depot/ca
ENROLMENT=("TRUSTCERTS office.pem" "MYCERTURL http://10.5.0.1:2016/scep")

settings "${ENROLMENT[@]}" "SCEPPASSWORD guesswork"
switch_on
within 90 has_started
logged "The phone gets no certificate" || fail "a refusal leaves no trace"
[[ -s depot/index.txt ]] && fail "the server takes any challenge"

settings "${ENROLMENT[@]}" "SCEPPASSWORD opensesame" "DOT1XSTAT 1" "DOT1XEAPS TLS"
echo "* TLS" >/run/users
cat >/run/hostapd.conf <<END
interface=sw0
driver=wired
ieee8021x=1
eap_server=1
use_pae_group_addr=1
eap_user_file=/run/users
openssl_ciphers=DEFAULT:@SECLEVEL=0
ca_cert=/run/ca/depot/ca.pem
server_cert=/run/ca/files.pem
private_key=/run/ca/files.key
END
hostapd /run/hostapd.conf >/run/hostapd.log &
restart_phone
grep "CN=$serial" depot/index.txt || fail "nothing was issued"
within 60 grep CTRL-EVENT-EAP-SUCCESS /run/hostapd.log
expect_no_secret opensesame guesswork
[[ $(find "$PHONE_ROOT/run/8021X" "$PHONE_ROOT/VelorDir/customerdata/certs" -type f -perm /077) ]] &&
    fail "others can read the phone's key"
until_true test -s "$PHONE_ROOT/tmp/dot1xServer.crt"
[[ $(openssl x509 -noout -subject -in "$PHONE_ROOT/tmp/dot1xServer.crt") == *files ]] ||
    fail "the server's own certificate is not the first of its chain"

# After a power cut it is let in before it has an address, and asks for no second certificate.
kill -KILL "$phone"
wait "$phone" || true
: >/run/hostapd.log
: >/run/access.log
switch_on
within 60 has_started
within 60 grep CTRL-EVENT-EAP-SUCCESS /run/hostapd.log
grep "^https GET /53x1Hupgrade.txt .* 200 .*CN=$serial" /run/access.log || fail "the phone does not prove itself"
(($(wc -l <depot/index.txt) == 1)) || fail "the phone has enrolled again"
stop_phone
