#!/bin/bash
# What the server controls besides calls: labels, the time, shared lines and automatic answer.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"
. "$(dirname "$0")/certificates.sh"

# holds FILE OFFSET HEX: returns whether the file has these bytes at the offset
holds() {
    [[ $(od -An -tx1 -j "$2" -N $((${#3} / 2)) "$PHONE_ROOT/VelorDir/customerdata/$1" | tr -d ' \n') == "$3" ]]
}

start_server "button 201 1 11 6 9C Ben" "button 201 1 12 305 84 Clara"
make_authority site
make_certificate ending site ending 30
trust ending
log_in_phone 1 5341 AUTOANSSTAT=1 AUTOANSSTRING=Echo

# A certificate is about to expire. After the server has sent a time in another year, the warning disappears.
sees 1 "Certificate Warning"
stimulus 201 A9E00700 0E0500 030318
is_idle 1
sees 1 "2:05pm" "3/03"

# A line that is shared with Ben, and a member of the team who is in a call.
stimulus 201 A480131612
sees 1 "line4 green: on"
on 1 key down down down
sees 1 "Press Bridge to join"
stimulus 201 A480131600 6F0019
on 1 key right
sees 1 "Clara" "line2 green: on"
on 1 key phone

server ring 201
sees 1 "Active Call" "Echo 600" "speaker: on"
on 1 key sk4
is_idle 1

# The server sets the label of the fourth button, and the user that of the first.
stimulus 201 BF08E145048400466178
stimulus 201 BF08E146018200426F62
until_true holds FBACP.TXT 84 4600610078000000
until_true holds FBUSR.TXT 0 42006f0062000000
holds FBACP.TXT 672 8c8c8c849c8400 || fail "the flags are not those of the buttons"
holds FBTYPE.TXT 8 06000000230000000600000031010000 || fail "the types are not those of the buttons"
stop_phone
trust site
start_phone 5341
sees 1 $'Bob\n201\n201'

# The server removes the extension. The phone can still make calls, and no longer shows the user's data.
until_server_says "201 < RRQ"
until_server_says "201 < 05 38 00 81"
on 1 key 6 0 0
sees 1 "Active Call"
on 1 key sk4
is_idle 1
on 1 key history
sees 1 "Details"
on 1 key phone
server nsd 201 2800
sees 1 "Login" "!201" "!Bob"
on 1 key history
sees 1 "History" "!Details"
on 1 key phone
on 1 key 6 0 0
sees 1 "Echo 600" "speaker: on" "line1 green: on"
