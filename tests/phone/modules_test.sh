#!/bin/bash
# Button modules on a phone in use, and the power that they share with it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

module_has() {
    says_all "$(bench module)" "$@"
}

# on_modules TEXT...: waits until their lamps, icons and backlight match each TEXT, and none that begins with "!"
on_modules() {
    until_true module_has "$@"
}

start_server "button 201 2 4 6 8C 201"
log_in_phone 1
is_idle 1

bench module in
on_modules "module 1, standard: light 3 contrast 8" "key 1, icon 66"
bench module in lrv24
on_modules "module 2, lrv24: light 3"

# The fourth call rings on the module's call appearance. Its key on the module answers and resumes it.
for _ in 1 2 3 4; do server ring 201; done
on_modules "key 4, status ringing, icon 9 flashes"
bench module press 1 4
sees 1 "Active Call" "speaker: on"
on_modules "key 4, status on, icon 10"
bench key sk1
on_modules "key 4, status held, icon 11"
bench module press 1 4
on_modules "key 4, status on, icon 10"
bench key sk4
on_modules "!key 4"
bench key right sk1 # "Send All" ends the other three calls, too
sees 1 "forward: on"
bench key sk1 sk4
sees 1 "Feature List" "!forward"
log_off
until_shows "Enter Extension"
on_modules "!status"
bench key ok 1 2 3 4 ok
until_logged_in 201

# The module's own key opens the label editor.
bench module press 1 label
until_shows "Select button to relabel"
bench module press 1 1
until_shows "Ben"
bench key phone

# A module is removed. Without enough power, the next one stays off.
bench module out
on_modules "!module 2"
bench power 384
until_shows "power switch on back"
bench module in
on_modules "module 2, standard: without power"
bench key sk3
until_shows "To increase power"
bench key sk4
until_shows "ot enough power"
bench power 1500
on_modules "module 2, standard: light 3"
is_idle 1

# A locked phone shows that it is locked.
stimulus 201 A3801A49
bench key contacts
until_shows "This telephone is locked"
bench key phone
sees 1 "!This telephone is locked"
