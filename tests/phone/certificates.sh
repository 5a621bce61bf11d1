# shellcheck shell=bash
# Creates certificates for a test, as $scratch/NAME.pem with $scratch/NAME.key. Source this after phone.sh or server.sh.
# shellcheck disable=SC2154

new_key=(-newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes)

# make_authority NAME [COMMON_NAME]
make_authority() {
    openssl req -x509 -days 400 "${new_key[@]}" -subj "/CN=${2:-$1}" -keyout "$scratch/$1.key" -out "$scratch/$1.pem" 2>/dev/null
}

# make_certificate NAME AUTHORITY [HOST [DAYS [EXTENSION]]]: HOST is a host name or an address, by default NAME
make_certificate() {
    local host=${3:-$1} extensions=()
    [[ $host != *:* && $host == *[a-z]* ]] || extensions=(-addext "subjectAltName=IP:$host")
    [[ ! ${5:-} ]] || extensions+=(-addext "$5")
    openssl req "${new_key[@]}" -subj "/CN=$host" "${extensions[@]}" -keyout "$scratch/$1.key" 2>/dev/null |
        openssl x509 -req -CA "$scratch/$2.pem" -CAkey "$scratch/$2.key" -copy_extensions copy -days "${4:-400}" \
            -out "$scratch/$1.pem" 2>/dev/null
}

# make_pkcs12 NAME PASSWORD FILE
make_pkcs12() {
    openssl pkcs12 -export -in "$scratch/$1.pem" -inkey "$scratch/$1.key" -passout "pass:$2" -out "$3"
}

# The next two take effect when the phone is started again.

# trust AUTHORITY: makes the phone trust this authority only
trust() {
    mkdir -p "$PHONE_ROOT/VelorDir/customerdata/certs"
    cp "$scratch/$1.pem" "$PHONE_ROOT/VelorDir/customerdata/certs/trustcerts.txt"
    echo "$1.pem" >"$PHONE_ROOT/VelorDir/customerdata/certs/tcfname.txt"
}

# give_certificate NAME: gives the running phone this certificate as its own
give_certificate() {
    make_pkcs12 "$1" "$(bench get PHONESN)" "$PHONE_ROOT/VelorDir/customerdata/certs/mycert-01.p12"
}
