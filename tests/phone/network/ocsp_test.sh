#!/bin/bash
# Another program of the phone requests revocation checks of certificate chains, with OpenSSL's responder. Then the
# phone checks the chain of its file server. The clock is not set.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/fileServer.sh"
. "$(dirname "$0")/responder.sh"

# expect NAME passes|fails: checks the result for this certificate
expect() {
    cat "$scratch/$1.pem" "$scratch/office.pem" >"$PHONE_ROOT/tmp/slaServer.crt"
    local answer wanted=2
    [[ $2 == passes ]] || wanted=3
    answer=$(printf '\1\0\0\0' | socat -t 60 - "UNIX:$PHONE_ROOT/usr/sbin/slaSocket,shut-none" | od -An -tu4)
    ((answer == wanted)) || fail "line ${BASH_LINENO[0]}: the answer about \"$1\" is $answer"
}

for name in good revoked unlisted; do
    make_certificate $name office
done
make_certificate responder office responder 400 extendedKeyUsage=OCSPSigning
make_authority namesake office
make_certificate forged namesake responder 400 extendedKeyUsage=OCSPSigning
listed good V
listed revoked R 200101000000Z
listed files R 200101000000Z

ip link set lo up
serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=10.5.0.1
serve_files "location /ocsp { proxy_pass http://127.0.0.1:2560/; }"
publish_settings "TRUSTCERTS ca.pem" "OCSP_ENABLED 1" "OCSP_ACCEPT_UNK 0" "OCSP_METHOD POST" \
    "OCSP_URI http://10.5.0.1/ocsp"
respond_as responder
set_up NVTLSSRVR=10.5.0.1
switch_on
until_booted
expect good passes
expect revoked fails
expect unlisted fails
until_true was_asked "http://10.5.0.1/ocsp 200"

bench set OCSP_ACCEPT_UNK=1
bench set OCSP_METHOD=GET
bench set OCSP_URI=http://10.5.0.1:2560/
expect unlisted passes
expect revoked fails

end_server "$responder"
expect revoked passes  # the status cannot be determined
bench set OCSP_ACCEPT_UNK=0
expect good fails

# A forged response is treated as worse than none.
bench set OCSP_ACCEPT_UNK=1
respond_as forged
expect good fails

end_server "$responder"
respond_as responder
publish_settings "OCSP_ENABLED 1"
stop_phone
forget_requests
switch_on
until_booted
until_true logged "revocation operation for certificate with subject files.office.example"
! was_asked ^https || fail "a revoked server is asked for the settings"
grep ca.pem "$PHONE_ROOT/VelorDir/customerdata/certs/tcfname.txt" ||
    fail "whoever is asked in the place of a revoked server takes the phone's authorities away"
stop_phone
