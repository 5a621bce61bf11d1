#!/bin/bash
# A call server whose name cannot be resolved at first. Later, packets to and from it are dropped without any error, so
# only TCP keep-alives detect the loss.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
PROBE_EVERY_SECOND_AND_SEARCH_FOR_5=28888002000100010005

# make_known NAME ADDRESS: adds the name to the name server
make_known() {
    echo "$2 $1.calls.example" >"$scratch/new"
    mv "$scratch/new" "$scratch/names/$1"
}

set_up NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234
mkdir "$scratch/names"
serve_dhcp sw0 5 --hostsdir="$scratch/names" --dhcp-option=242,MCIPADD=first.calls.example,second.calls.example
for number in 1 2; do
    ip address add "10.5.0.$((number + 1))/24" dev sw0
    PHONE_HOST=namespace SERVER_ADDRESS=10.5.0.$((number + 1)) start_other_server $number "ttl 3600"
done
switch_on
until_true logged "gk add is null"
make_known first 10.5.0.2
until_server_says "201 < 05 38 00 81"
make_known second 10.5.0.3
server nsd 201 $PROBE_EVERY_SECOND_AND_SEARCH_FOR_5
server send 201 88 # requests the hook state: the response shows that the phone has read all messages
until_server_says "201 < 05 38 00 81"

ip address delete 10.5.0.2/24 dev sw0
SERVER=2 until_server_says "201 < 05 38 00 81"
until_true logged "The signalling channel is lost"
expect_setting CALLSRVRINUSE 10.5.0.3

# If the user lifts the handset, the phone does not wait for the keep-alive, which would take a minute and a half with
# this server.
until_shows "Feature List"
ip address add 10.5.0.2/24 dev sw0
ip address delete 10.5.0.3/24 dev sw0
bench hook off
within 60 server_says "201 < 05 38 00 81"
stop_phone
