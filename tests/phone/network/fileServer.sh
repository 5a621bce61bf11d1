# shellcheck shell=bash
# Runs nginx as the file server, on ports 80 and 443 of all addresses, or on HTTP_AT and HTTPS_AT. Its certificate
# "files" is for files.office.example, from the authority "office", which it publishes as ca.pem.
# shellcheck disable=SC2154
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/../certificates.sh"
www=$scratch/www
mkdir "$www"
make_authority office
make_certificate files office files.office.example
cp "$scratch/office.pem" "$www/ca.pem"

# serve_files [LINE...]: adds these lines to the server's configuration
serve_files() {
    cat >"$scratch/nginx.conf" <<END
daemon off; master_process off; pid pid; events {}
http {
    log_format short '\$scheme://\$host\$uri \$status'; access_log requests short; root www;
    log_format who '\$ssl_client_s_dn'; access_log clients who;
    client_body_temp_path t; proxy_temp_path t; fastcgi_temp_path t; uwsgi_temp_path t; scgi_temp_path t;
    ssl_certificate files.pem; ssl_certificate_key files.key;
    server { listen ${HTTP_AT:-80}; listen ${HTTPS_AT:-443} ssl; $* }
}
END
    nginx -p "$scratch/" -c nginx.conf -e stderr 2>"$scratch/server-web.log" &
    until_true test -s "$scratch/pid"
}

# serve_files_to AUTHORITY_FILE: requires a client certificate of this authority for HTTPS
serve_files_to() {
    serve_files "ssl_client_certificate $1; ssl_verify_client on;"
}

# publish FILE LINE...: creates a file on the server
publish() {
    mkdir -p "$(dirname "$www/$1")"
    printf '%s\n' "${@:2}" >"$www/$1"
}

# publish_settings "NAME VALUE"...: for the next startup of the phone
publish_settings() {
    publish 53x1Hupgrade.txt "${@/#/SET }"
}

# was_asked PATTERN: searches the log for "URL STATUS". The server writes that only after its response.
was_asked() {
    grep -- "$1" "$scratch/requests"
}

forget_requests() {
    : >"$scratch/requests"
    : >"$scratch/clients"
}

# expect_requests ["URL STATUS"...]: compares all requests since the last call, except those that got the status 503
expect_requests() {
    local seen
    until_true eval "((\$(grep -vc ' 503$' '$scratch/requests') >= $#))"
    seen=$(sed "/ 503$/d" "$scratch/requests")
    [[ $seen == "$(printf '%s\n' "$@")" ]] || fail "the file server was asked for: $seen"
    forget_requests
}

# expect_client COMMON_NAME: waits until a client has used this certificate
expect_client() {
    until_true grep "CN=$1" "$scratch/clients"
}

# expect_no_secret TEXT...: fails if one of these texts or a private key is in the console output or a log
expect_no_secret() {
    local secret
    for secret in "PRIVATE KEY" "$@"; do
        ! grep -raF -- "$secret" "$PHONE_ROOT/log" "$PHONE_ROOT/VelorDir/application" || fail "\"$secret\" stands in a log"
    done
}
