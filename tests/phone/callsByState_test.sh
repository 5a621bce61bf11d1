#!/bin/bash
# Calls between two phones with a server that sends call states.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

start_two_phones "features 6"
calls_each_way 1
calls_that_fail
waiting_message
several_calls
