#!/bin/bash
# A phone on a desk upgrades itself, past a power failure and servers with a forged image, half a one and none.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/fileServer.sh"

switch_on_desk() {
    : >"$PHONE_ROOT/log"
    PHONE_OPTION="HTTPSRVR=127.0.0.1,127.0.0.2,127.0.0.3,127.0.0.4" "$PHONE_BUILD/deskphone" >"$PHONE_ROOT/log" 2>&1 &
    phone=$!
}

# make_image SERVER [KEY]
make_image() {
    mkdir -p "$www/$1"
    image=$(cd "$www/$1" && "$source_directory/tools/make-image" 6_7105_01 "$scratch/payload" "${2:-}")
}

ip link set lo up
serve_files "root www/\$host;" "if (-f $www/slow) { set \$limit_rate 10k; }"
mkdir -p "$PHONE_ROOT/VelorStatic/etc"
openssl genpkey -algorithm ed25519 -out "$scratch/key.pem"
openssl pkey -in "$scratch/key.pem" -pubout -out "$PHONE_ROOT/VelorStatic/etc/upgrade_key.pem"
head -c 1000000 /dev/urandom >"$scratch/payload"
make_image 127.0.0.1
make_image 127.0.0.2 "$scratch/key.pem"
truncate --size=1000 "$www/127.0.0.2/$image"
make_image 127.0.0.4 "$scratch/key.pem"
publish 127.0.0.1/53x1Hupgrade.txt "SET APPNAME $image"

touch "$www/slow"
switch_on_desk
until_true sh -c "'$source_directory/bench' text | grep 'Updating Software: [1-9][0-9]*%'"
keep_picture updating-software
bench key '*'
logged "The image of 127.0.0.1 is damaged, or not signed" || fail "the unsigned image is not in the log"
logged "The image of 127.0.0.2 has not come whole" || fail "the cut image is not in the log"
shows "DO NOT UNPLUG" || fail "the key has been heard"
kill -KILL "$phone"
wait "$phone" 2>/dev/null || true
rm "$www/slow"

switch_on_desk
until_true grep "Software in use: 6.7104" "$PHONE_ROOT/log"
until_restart
: >"$scratch/requests"

switch_on_desk
until_booted
expect_setting APPINUSE 6.7105_01
expect_setting BACKUPAPP 6.7104
expect_requests "http://127.0.0.1/53x1Hupgrade.txt 200"
