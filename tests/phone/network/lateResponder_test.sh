#!/bin/bash
# The call server's certificate must be checked with an OCSP responder that starts later than the phone. The user is
# still logged in automatically.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../server.sh"
. "$(dirname "$0")/fileServer.sh"
. "$(dirname "$0")/responder.sh"

ip link set lo up
serve_dhcp sw0 5 --dhcp-option=242,MCIPADD=10.5.0.1
make_certificate calls office 10.5.0.1
listed calls V
trust office
set_up NVPREVPHONEXT=201 NVPREVPHONEPSWD=1234 OCSP_ENABLED=1 OCSP_ACCEPT_UNK=0 OCSP_URI=http://10.5.0.1:2560/
SERVER_ADDRESS=10.5.0.1 start_other_server 1 "profile tls $scratch/calls.pem $scratch/calls.key"
switch_on
until_true logged "OCSP responder is not accessible to verify certificate with subject 10.5.0.1"
respond_as office
until_logged_in 201
stop_phone
