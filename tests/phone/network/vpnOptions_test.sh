#!/bin/bash
# Only a DHCP server behind the tunnel names the call server, and it comes later than the phone. The next start finds it
# away, and does with what it has said before.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/vpnGateway.sh"

cat >"$scratch/informer.py" <<'END'
# Tells whoever asks, without a lease: informer.py ADDRESS OPTIONS
import socket, sys
own, options = sys.argv[1], sys.argv[2].encode()
server = socket.socket(socket.AF_INET, socket.SOCK_DGRAM)
server.setsockopt(socket.SOL_SOCKET, socket.SO_REUSEADDR, 1)  # the router's listens there, too
server.bind((own, 67))
while True:
    question = server.recv(2000)
    answer = b"\2" + question[1:240] + bytes([53, 1, 5, 242, len(options)]) + options + b"\xff"
    server.sendto(answer, (socket.inet_ntoa(question[12:16]), 68))
END

serve_dhcp sw0 5
start_gateway
set_up "${TUNNEL[@]}" DHCPSRVR=$INSIDE NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
PHONE_HOST=namespace SERVER_ADDRESS=$INSIDE start_other_server 1
switch_on
until_true grep "The phone has started" "$PHONE_ROOT/log"
/usr/bin/python3 "$scratch/informer.py" $INSIDE MCIPADD=$INSIDE &
informer=$!
within 90 server_says "201 < 05 38 00 81" # it asks each half minute
stop_phone

end_server $informer
switch_on
until_logged_in 201
stop_phone
