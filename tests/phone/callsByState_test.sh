#!/bin/bash
# Calls between two phones, at a server that names their states.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

start_server "features 6"
log_in_phone 1 5341
log_in_phone 2 5311
simple_calls
several_calls
