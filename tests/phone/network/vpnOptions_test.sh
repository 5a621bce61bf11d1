#!/bin/bash
# Only a DHCP server inside the tunnel announces the call server, and it starts later than the phone. At the next
# startup it is unavailable, and the phone uses the previous options. When it later sends other options, the phone
# restarts for them, but only once.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/fileServer.sh"
. "$(dirname "$0")/vpnGateway.sh"

cat >"$scratch/informer.py" <<'END'
# Answers every DHCPINFORM, without a lease: informer.py ADDRESS OPTIONS
import socket, sys
own, options = sys.argv[1], sys.argv[2].encode()
server = socket.socket(socket.AF_INET, socket.SOCK_DGRAM)
server.setsockopt(socket.SOL_SOCKET, socket.SO_REUSEADDR, 1)  # the router's DHCP server uses this port, too
server.bind((own, 67))
while True:
    question = server.recv(2000)
    answer = b"\2" + question[1:240] + bytes([53, 1, 5, 242, len(options)]) + options + b"\xff"
    server.sendto(answer, (socket.inet_ntoa(question[12:16]), 68))
END

# inform OPTION...: starts the server with these options
inform() {
    /usr/bin/python3 "$scratch/informer.py" $INSIDE "$(IFS=, && echo "$*")" &
    informer=$!
}

serve_dhcp sw0 5 --dhcp-option=242,HTTPSRVR=$INSIDE
HTTP_AT=$INSIDE:80 HTTPS_AT=$INSIDE:443 serve_files
publish_settings "MSGNUM 77"
publish desk/53x1Hupgrade.txt "SET MSGNUM 78"
start_gateway
dnsmasq --keep-in-foreground --conf-file=/dev/null --pid-file= --user=root --no-resolv --no-hosts --bind-interfaces \
    --listen-address=$INSIDE --address=/options.test/$INSIDE &
set_up "${TUNNEL[@]}" DHCPSRVR=options.test NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
until_booted
inform MCIPADD=$INSIDE
within 90 server_says "201 < 05 38 00 81" # the phone asks every half minute
stop_phone

end_server $informer
switch_on
until_logged_in 201
inform MCIPADD=$INSIDE HTTPDIR=desk
until_restarts

end_server $informer
switch_on
until_booted
forget_requests
inform MCIPADD=$INSIDE HTTPDIR=desk
within 90 was_asked "desk/53x1Hupgrade.txt 200"
sleep 3
! grep "has other settings for the phone" "$PHONE_ROOT/log" || fail "it restarts again"
stop_phone
