#!/bin/bash
# Calls between two phones, at a server that only lights lamps.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

start_server "features"
log_in_phone 1 5341 MSGNUM=600
log_in_phone 2 5311
simple_calls
several_calls
