#!/bin/bash
# A new phone learns its file server by DHCP, and configures itself with the settings files there.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/fileServer.sh"

serve_files "if (-f \$document_root/busy) { return 503; }" "add_header Retry-After 1 always;" \
    "if (-f \$document_root/no-\$scheme) { return 404; }" "if (-f \$document_root/ill) { return 500; }" \
    "location /jammed { add_header Retry-After 600 always; return 503; }" \
    "location /settings.txt { return 302 \$scheme://other.office.example/site/settings.txt; }"
publish 53x1Hupgrade.txt "IF \$MODEL4 SEQ 5341 GOTO LARGE" "GOTO END" "# LARGE" "GET settings.txt" "# END"
publish german.txt German TEXT_PHONE=Telefon
publish site/settings.txt "SET MCIPADD calls.office.example" "SET LANG1FILE german.txt" "SET MSGNUM 77" "SET DOT1XSTAT 1" \
    "SET PHY1STAT 5" "SET NONSENSE hidden1" "SET SNMPSTRING hidden2" "SET BRURI http://u:hidden3@127.0.0.1:9/" \
    "SET WMLPWD hidden4" "SET SCREENSAVER site.png"

# In another network, the setup starts again with the servers of that network.
serve_dhcp sw0 4 --dhcp-option=242,HTTPSRVR=10.4.0.1,HTTPDIR=jammed
switch_on
until_shows "HTTP: 1 503"
bench screen "$www/site.png"
until_true has CURRPHY1STAT 6  # the phone must have detected the link before it is lost
touch "$www/busy"
ip link set sw0 down
until_true has CURRPHY1STAT 0
end_server "$dhcp_server"
ip link set sw0 up
serve_dhcp sw0 5 --domain=office.example --address=/office.example/10.5.0.1 \
    --dhcp-option=242,"TLSSRVR=files,HTTPSRVR=10.5.0.1"

# While the server is busy, the screen shows that, and "*" still works.
until_shows "HTTPS: 1 503"
keep_picture file-server-busy
bench key '*'
until_shows "Access Code"
rm "$www/busy"
bench key sk4
until_booted
files=https://files.office.example
expect_requests "$files/53x1Hupgrade.txt 200" "$files/settings.txt 302" \
    "https://other.office.example/site/settings.txt 200" "$files/german.txt 200" "$files/site.png 200"
expect_setting MSGNUM 77
until_true pgrep wpa_supplicant
until_true logged "Port 1 of the switch does not take mode 5"  # the virtual cable has no link modes
for file in german.txt site.png; do
    test -s "$PHONE_ROOT/VelorDir/customerdata/lang/$file" || fail "$file has not been stored"
done
until_true logged "System value not set: NONSENSE"
expect_no_secret hidden

SERVER_ADDRESS=10.5.0.1 start_other_server 1
log_in 201
until_server_says "201 < 05 38 00 81"
stop_phone

# A fast start requests nothing from the server.
: >"$PHONE_ROOT/log"
"${AT_PHONE[@]}" env PHONE_HOST=namespace "$PHONE_BUILD/deskphone" -fast >"$PHONE_ROOT/log" 2>&1 &
phone=$!
until_booted
expect_setting MSGNUM 77
expect_requests
stop_phone

# Without its file server, the phone uses the settings of its last registration.
touch "$www/ill"
switch_on
until_booted
expect_requests "$files/53x1Hupgrade.txt 500" "http://10.5.0.1/53x1Hupgrade.txt 500"
expect_setting MSGNUM 77
stop_phone
rm "$www/ill"

# If the HTTPS server does not have the file, the phone requests it from the other server. IPV6STAT restarts the setup,
# and DHCPSTAT the phone.
touch "$www/no-https"
publish 53x1Hupgrade.txt "SET IPV6STAT 1" "SET IDLEFEATURES 35" 'SET LANG1FILE ""'
switch_on
until_booted
expect_setting IDLEFEATURES 35,0,0,0,0,0,0,0,0
both=("$files/53x1Hupgrade.txt 404" "http://10.5.0.1/53x1Hupgrade.txt 200")
expect_requests "${both[@]}" "${both[@]}"
stop_phone

publish 53x1Hupgrade.txt "SET IPV6STAT 1" "SET DHCPSTAT 3" 'SET LANG1FILE ""'
switch_on
until_restarts
switch_on
until_booted
expect_requests "${both[@]}" "${both[@]}"
