# shellcheck shell=bash
# nginx as the file server of a test, on ports 80 and 443 of all addresses, or HTTP_AT and HTTPS_AT.
# shellcheck disable=SC2154
www=$scratch/www
mkdir "$www"

# serve_files [LINE...]: of the server's configuration. Its certificate is for files.office.example.
serve_files() {
    openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -noenc -days 400 -subj /CN=files.office.example \
        -keyout "$scratch/web.key" -out "$www/ca.pem" 2>/dev/null
    cat >"$scratch/nginx.conf" <<END
daemon off; master_process off; pid pid; events {}
http {
    log_format short '\$scheme://\$host\$uri \$status'; access_log requests short; root www;
    client_body_temp_path t; proxy_temp_path t; fastcgi_temp_path t; uwsgi_temp_path t; scgi_temp_path t;
    ssl_certificate www/ca.pem; ssl_certificate_key web.key;
    server { listen ${HTTP_AT:-80}; listen ${HTTPS_AT:-443} ssl; $* }
}
END
    nginx -p "$scratch/" -c nginx.conf -e stderr 2>"$scratch/server-web.log" &
    until_true test -s "$scratch/pid"
}

# publish FILE LINE...
publish() {
    mkdir -p "$(dirname "$www/$1")"
    printf '%s\n' "${@:2}" >"$www/$1"
}

# expect_requests ["URL STATUS"...]: all since the last call, but those that found it busy
expect_requests() {
    local seen
    seen=$(sed "/ 503$/d" "$scratch/requests")
    [[ $seen == "$(printf '%s\n' "$@")" ]] || fail "the file server was asked for: $seen"
    : >"$scratch/requests"
}

until_booted() {
    within 90 grep "The phone has started" "$PHONE_ROOT/log"
}

until_restart() {
    local status=0
    within 90 grep "to be started again" "$PHONE_ROOT/log"
    wait "$phone" || status=$?
    ((status == 75)) || fail "the phone ended with status $status"
}
