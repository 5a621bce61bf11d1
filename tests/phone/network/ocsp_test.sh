#!/bin/bash
# Another program of the phone has chains checked for revocation, at OpenSSL's responder; then the phone checks that of
# its file server. The clock is not set.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/fileServer.sh"

# listed NAME STATUS [REVOKED_AT]: a line of the responder's index
listed() {
    local serial
    serial=$(openssl x509 -noout -serial -in "$scratch/$1.pem")
    printf '%s\t350101000000Z\t%s\t%s\tunknown\t/CN=%s\n' "$2" "${3:-}" "${serial#*=}" "$1"
}

# respond_as NAME
respond_as() {
    rm -f "$scratch/server-$1.log"
    openssl ocsp -index "$scratch/index" -port 2560 -CA "$scratch/office.pem" -rsigner "$scratch/$1.pem" \
        -rkey "$scratch/$1.key" -nmin 5 -ignore_err >"$scratch/server-$1.log" 2>&1 &
    responder=$!
    until_true grep ACCEPT "$scratch/server-$1.log"
}

# expect NAME passes|fails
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
{ listed good V && listed revoked R 200101000000Z && listed files R 200101000000Z; } >"$scratch/index"

ip link set lo up
serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=10.5.0.1
serve_files "merge_slashes off; location /M { proxy_pass http://127.0.0.1:2560; }"
publish_settings "TRUSTCERTS ca.pem" "OCSP_ENABLED 1" "OCSP_ACCEPT_UNK 0" "OCSP_METHOD POST" \
    "OCSP_URI http://10.5.0.1:2560/"
respond_as responder
switch_on
until_booted
expect good passes
expect revoked fails
expect unlisted fails

bench set OCSP_ACCEPT_UNK=1
bench set OCSP_METHOD=GET
bench set OCSP_URI=http://10.5.0.1/
expect unlisted passes
expect revoked fails
until_true was_asked "/M.* 200"

end_server "$responder"
expect revoked passes  # nobody can tell
bench set OCSP_ACCEPT_UNK=0
expect good fails

# A forged answer is worse than none.
bench set OCSP_ACCEPT_UNK=1
respond_as forged
expect good fails

end_server "$responder"
respond_as responder
bench set NVTLSSRVR=10.5.0.1
stop_phone
switch_on
until_booted
until_true logged "revocation operation for certificate with subject files.office.example"
! was_asked ^https || fail "a revoked server is asked for the settings"
stop_phone
