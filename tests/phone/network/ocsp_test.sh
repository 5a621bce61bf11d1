#!/bin/bash
# Another program of the phone has chains checked for revocation, at OpenSSL's responder; the clock is not set.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/certificates.sh"

issue good office 16 400
issue revoked office 17 400
issue unlisted office 18 400
issue responder office 19 400 extendedKeyUsage=OCSPSigning
printf '%s\t350101000000Z\t%s\t%s\tunknown\t/CN=%s\n' V "" 10 good R 200101000000Z 11 revoked >index.txt
mkdir forged
(cd forged && new_authority office && issue responder office 19 400 extendedKeyUsage=OCSPSigning)

# respond_as NAME
respond_as() {
    openssl ocsp -index index.txt -port 2560 -CA office.pem -rsigner "$1.pem" -rkey "$1.key" -nmin 5 -ignore_err \
        >/run/ocsp.log 2>&1 &
    responder=$!
    until_true grep -i ACCEPT /run/ocsp.log
}

# expect NAME passes|fails
expect() {
    cat "$1.pem" office.pem >"$PHONE_ROOT/tmp/slaServer.crt"
    local answer wanted=2
    [[ $2 == passes ]] || wanted=3
    answer=$(printf '\1\0\0\0' | socat -t 60 - "UNIX:$PHONE_ROOT/usr/sbin/slaSocket,shut-none" | od -An -tu4)
    ((answer == wanted)) || fail "line ${BASH_LINENO[0]}: the answer about \"$1\" is $answer"
}

settings "TRUSTCERTS office.pem" "OCSP_ENABLED 1" "OCSP_ACCEPT_UNK 0" "OCSP_METHOD POST" "OCSP_URI http://10.5.0.1:2560/"
serve_files office
respond_as responder
switch_on
within 60 has_started
expect good passes
expect revoked fails
expect unlisted fails

bench set OCSP_ACCEPT_UNK=1
bench set OCSP_METHOD=GET
bench set OCSP_URI=http://10.5.0.1:8080/
expect unlisted passes
expect revoked fails
grep "^http GET .*/M.* 200" /run/access.log || fail "no question has come by GET"

end_server "$responder"
expect revoked passes  # nobody can tell
bench set OCSP_ACCEPT_UNK=0
expect good fails
respond_as forged/responder
expect good fails
stop_phone
