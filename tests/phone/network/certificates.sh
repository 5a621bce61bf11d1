# shellcheck shell=bash
# An authority of the test's own, and a file server at the switch, 10.5.0.1, that DHCP names to the phone.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/network.sh"
mkdir /run/ca /run/www
cd /run/ca || exit
ip link set lo up

# new_authority NAME
new_authority() {
    openssl req -x509 -newkey rsa:2048 -nodes -subj "/CN=$1" -days 400 -keyout "$1.key" -out "$1.pem" 2>/dev/null
}

# issue NAME AUTHORITY SERIAL DAYS [EXTENSION]: NAME.pem and NAME.key
issue() {
    openssl req -newkey rsa:2048 -nodes -subj "/CN=$1" -keyout "$1.key" 2>/dev/null |
        openssl x509 -req -CA "$2.pem" -CAkey "$2.key" -set_serial "$3" -days "$4" -extfile <(echo "${5:-}") \
            -out "$1.pem" 2>/dev/null
}

# settings LINE...: what the file server tells the phone at its next start
settings() {
    printf 'SET %s\n' "$@" >/run/www/53x1Hupgrade.txt
}

# serve_files CLIENT_AUTHORITY: /run/www by HTTP, and by HTTPS to those with a certificate of that authority. Port 8080
# leads to port 2560.
serve_files() {
    cat >/run/nginx.conf <<END
daemon off; master_process off; pid /run/nginx.pid; events {}
http {
    log_format who '\$scheme \$request \$status \$ssl_client_s_dn';
    access_log /run/access.log who; root /run/www; merge_slashes off;
    client_body_temp_path t; proxy_temp_path t; fastcgi_temp_path t; uwsgi_temp_path t; scgi_temp_path t;
    server { listen 80; }
    server { listen 8080; location / { proxy_pass http://127.0.0.1:2560; } }
    server {
        listen 443 ssl; ssl_certificate /run/ca/files.pem; ssl_certificate_key /run/ca/files.key;
        ssl_client_certificate /run/ca/$1.pem; ssl_verify_client on; ssl_ciphers DEFAULT:@SECLEVEL=0;
    }
}
END
    nginx -p /run/ -c /run/nginx.conf -e stderr &
    until_true curl -s http://127.0.0.1/office.pem
}

has_started() {
    grep "The phone has started" "$PHONE_ROOT/log"
}

restart_phone() {
    stop_phone
    : >/run/access.log
    switch_on
    within 60 has_started
}

# expect_no_secret TEXT...: neither these nor a key stand in a log
expect_no_secret() {
    for secret in "PRIVATE KEY" "$@"; do
        if logged "$secret" || grep -F -- "$secret" "$PHONE_ROOT/log"; then
            fail "\"$secret\" stands in a log"
        fi
    done
}

start_phone
serial=$(bench get PHONESN)
stop_phone
new_authority office
issue files office 2 400 subjectAltName=IP:10.5.0.1
cp office.pem /run/www
serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=10.5.0.1,TLSSRVR=10.5.0.1
