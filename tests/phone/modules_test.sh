#!/bin/bash
# Button modules beside a phone in use, and the power that they share with it.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/calls.sh"

module_has() {
    local state text
    state=$(bench module)
    for text; do
        if [[ $text == '!'* ]]; then
            [[ $state != *"${text:1}"* ]] || return
        else
            [[ $state == *"$text"* ]] || return
        fi
    done
}

# on_modules TEXT...: waits until their lamps, icons and light say all of them at once, and none that begins with "!"
on_modules() {
    until_true module_has "$@"
}

start_server "button 201 2 1 305 84 Ben" "button 201 2 2 6 8C 201" "button 201 3 40 74 84 Forward"
log_in_phone 1
is_idle 1

bench module in
on_modules "module 1, standard: light 3 contrast 8" "key 1, icon 66"
bench module in lrv24
on_modules "module 2, lrv24: light 3"

# A call that rings, is answered and is held on the appearance of the first module.
stimulus 201 A481130403
on_modules "key 2, status ringing, icon 9 flashes"
bench module press 1 2
until_server_says "201 < 05 38 00 61 02"
stimulus 201 A481130405
on_modules "key 2, status on, icon 10"
stimulus 201 A481130408
on_modules "key 2, status held, icon 11"
stimulus 201 A481130400
on_modules "!key 2"

# The module's own key opens the labels.
bench module press 1 label
until_shows "Select button to relabel"
bench module press 1 1
until_shows "Ben"
bench key phone

# One is pulled. Without enough power the next one stays dark.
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

# A locked phone says so.
stimulus 201 A3801A49
bench key contacts
until_shows "This telephone is locked"
bench key phone
sees 1 "!This telephone is locked"
