# shellcheck shell=bash
# For tests of the craft menu: a technician at the phone. phone.sh comes first.

# type_address ADDRESS: also any number
type_address() {
    local keys
    mapfile -t keys < <(fold -w 1 <<<"${1//./*}")
    bench key "${keys[@]}"
}

# procedures [CODE]: opens the menu
procedures() {
    bench key mute
    type_address "${1:-86049}"
    bench key "#"
    until_shows "Start"
}

# open_procedure NUMBER TEXT: the one below so many others, until its screen says that
open_procedure() {
    for _ in $(seq "$1"); do bench key down; done
    bench key ok
    until_shows "$2"
}
