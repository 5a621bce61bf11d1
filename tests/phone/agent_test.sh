#!/bin/bash
# A call centre agent logs in, changes the work mode and logs out. The server reports all of this by lamps.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

AUX_WORK=16 AUTO_IN=18 AFTER_CALL=1A
start_server "button 201 1 11 52 84 Aux" "button 201 1 12 92 84 Auto" "button 201 1 13 91 84 ACW"
log_in_phone 1 5311 CALLCTRSTAT=1 AGTGREETINGSTAT=0 CALL_LOG_JOURNAL=1
sees 1 "Logged Out" "Send All"
on 1 key menu # by the time the options are shown, they have their defaults for the new user
sees 1 "Options"
on 1 key phone
sees 1 "Logged Out" "Send All"
own_path=$(bench get OPTAUDIOPATH)

# The History asks for confirmation before it deletes.
stimulus 201 "02 01 32 30 34 1F 44 61 76 69 64 1F 09 01 00 0A 09 0D 1F FF"
on 1 key history
sees 1 "Logged Out" David
on 1 key sk4 sk2
sees 1 "Press Delete again" David
on 1 key sk3 sk3
sees 1 "Press Clear All again" David
on 1 key sk1
sees 1 "Logged Out" "!David"
on 1 key phone
sees 1 "Send All"

stimulus 201 6F00$AUX_WORK
until_server_says "201 < 06 38 43 00 A0 13"
stimulus 201 A4EA017608
sees 1 "Aux Work" "678"
on 1 key line2
sees 1 "headset: on"
on 1 key headset
sees 1 "Send All" "!headset"
[[ $(bench get OPTAUDIOPATH) == "$own_path" ]] || fail "the agent's headset has become the user's own choice"

stimulus 201 6000$AUX_WORK 6F00$AUTO_IN
sees 1 "Available"
stimulus 201 BF0CE71B5B024B51756575652033
sees 1 $'\nQueue 3\n'
on 1 key right # to a page on which no line is left for the text
sees 1 "  Queue 3  " "Exit"
on 1 key right
sees 1 $'\nQueue 3\n' "!  Queue 3"
stimulus 201 6200$AFTER_CALL
sees 1 "Pending"
stimulus 201 6F00$AFTER_CALL 6000$AUTO_IN
sees 1 "After Call"

stimulus 201 6000$AFTER_CALL
sees 1 "Logged Out" "!678"
on 1 key line1
sees 1 "speaker: on"
