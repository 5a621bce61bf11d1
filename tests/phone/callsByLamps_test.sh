#!/bin/bash
# Calls between two phones with a server that only lights lamps.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

start_two_phones "features"
calls_each_way 2
calls_that_fail
waiting_message
several_calls
