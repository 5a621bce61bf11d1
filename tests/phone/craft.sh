# shellcheck shell=bash
# For tests of the craft menu, the menu for technicians. Source this after phone.sh.

# type_address ADDRESS: also for numbers
type_address() {
    local keys
    mapfile -t keys < <(fold -w 1 <<<"${1//./*}")
    bench key "${keys[@]}"
}

# procedures [CODE]: opens the menu with this access code
procedures() {
    bench key mute
    type_address "${1:-86049}"
    bench key "#"
    until_shows "Start"
}

# open_procedure NUMBER TEXT: opens the entry below this many others, and waits until its screen shows TEXT
open_procedure() {
    for _ in $(seq "$1"); do bench key down; done
    bench key ok
    until_shows "$2"
}
