# shellcheck shell=bash
# Runs OpenSSL's OCSP responder on port 2560, for certificates of the authority "office". Source this after
# fileServer.sh.
# shellcheck disable=SC2154

# listed NAME V | listed NAME R WHEN: adds a certificate to its index, as valid or as revoked
listed() {
    local serial
    serial=$(openssl x509 -noout -serial -in "$scratch/$1.pem")
    printf '%s\t350101000000Z\t%s\t%s\tunknown\t/CN=%s\n' "$2" "${3:-}" "${serial#*=}" "$1" >>"$scratch/index"
}

# respond_as NAME: signs the responses with this certificate. The process is in $responder.
respond_as() {
    rm -f "$scratch/server-$1.log"
    openssl ocsp -index "$scratch/index" -port 2560 -CA "$scratch/office.pem" -rsigner "$scratch/$1.pem" \
        -rkey "$scratch/$1.key" -nmin 5 -ignore_err >"$scratch/server-$1.log" 2>&1 &
    # shellcheck disable=SC2034
    responder=$!
    until_true grep ACCEPT "$scratch/server-$1.log"
}
