#!/bin/bash
# A phone on a desk upgrades itself despite a power failure, and servers with a forged, a truncated and no image. The
# last server is busy at first. The next image is truncated, and is completed while the phone is in use.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/fileServer.sh"

switch_on_desk() {
    : >"$PHONE_ROOT/log"
    PHONE_OPTION="HTTPSRVR=127.0.0.1,127.0.0.2,127.0.0.3,127.0.0.4" "$PHONE_BUILD/deskphone" >"$PHONE_ROOT/log" 2>&1 &
    phone=$!
}

# make_image SERVER [KEY [VERSION]]: creates an image on this server, signed with KEY
make_image() {
    mkdir -p "$www/$1"
    image=$(cd "$www/$1" && "$source_directory/tools/make-image" "${3:-6_7105_01}" "$scratch/payload" "${2:-}")
}

# percentage_above N: returns whether the progress on the screen is higher
percentage_above() {
    percentage=$(bench text | grep -oP 'Updating Software: \K[0-9]+') && ((percentage > $1))
}

ip link set lo up
serve_files "root www/\$host;" "if (-f $www/slow) { set \$limit_rate 5k; }" \
    "location /FW { if (-f \$document_root/busy) { add_header Retry-After 1 always; return 503; } }"
mkdir -p "$PHONE_ROOT/VelorStatic/etc"
openssl genpkey -algorithm ed25519 -out "$scratch/key.pem"
openssl pkey -in "$scratch/key.pem" -pubout -out "$PHONE_ROOT/VelorStatic/etc/upgrade_key.pem"
head -c 1000000 /dev/urandom >"$scratch/payload"
make_image 127.0.0.1
make_image 127.0.0.2 "$scratch/key.pem"
truncate --size=1000 "$www/127.0.0.2/$image"
make_image 127.0.0.4 "$scratch/key.pem"
publish 127.0.0.1/53x1Hupgrade.txt "SET APPNAME $image"

touch "$www/slow" "$www/127.0.0.4/busy"
switch_on_desk
until_true logged "The image of 127.0.0.1 is damaged, or not signed"
until_true logged "The image of 127.0.0.2 has not come whole"
until_true was_asked "127.0.0.4/$image 503"
rm "$www/127.0.0.4/busy"
until_true percentage_above 0
keep_picture updating-software
bench key '*'  # is ignored
until_true percentage_above "$percentage"
kill -KILL "$phone"
wait "$phone" 2>/dev/null || true
rm "$www/slow"

switch_on_desk
until_true grep "Software in use: 6.7104" "$PHONE_ROOT/log"
until_restarts
forget_requests

switch_on_desk
until_booted
expect_setting APPINUSE 6.7105_01
expect_setting BACKUPAPP 6.7104
expect_requests "http://127.0.0.1/53x1Hupgrade.txt 200"
grep -aq "Downloading new application" "$PHONE_ROOT/VelorDir/application/LogFiles/logstartup" || fail "no log keeps the upgrade"
stop_phone

make_image 127.0.0.1 "$scratch/key.pem" 6_7106_01
truncate --size=1000 "$www/127.0.0.1/$image"
publish 127.0.0.1/53x1Hupgrade.txt "SET APPNAME $image"
switch_on_desk
until_booted
make_image 127.0.0.1 "$scratch/key.pem" 6_7106_01
until_restarts
logged "Upgrade to 6_7106_01 complete" || fail "the phone restarts for an image that it cannot use"
switch_on_desk
until_booted
expect_setting APPINUSE 6.7106_01
