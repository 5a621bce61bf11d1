#!/bin/bash
# A USB drive provides contacts, and logs in its user while it is connected.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
drive=$scratch/drive
mkdir "$drive"
{ printf '\xff\xfe' && printf 'Dora Keller\t204\t/1/\r\n' | iconv -t UTF-16LE; } >"$drive/5xxxContacts.txt"

# write_profile EXTENSION PASSWORD: writes the user's login to the drive
write_profile() {
    printf '<usbprofile><usblogin><set name="extension" value="%s"/><set name="password" value="%s"/></usblogin></usbprofile>' \
        "$1" "$2" >"$drive/usbprofile.xml"
}

# has SETTING VALUE: returns whether the setting has this value
has() {
    [[ $(bench get "$1") == "$2" ]]
}

is_user() {
    has NVPHONEXT "$1" && shows "Feature List"
}

# The end of a login brings up the phone screen, so the key may have to be pressed again.
knows_dora() {
    until_true opens_contacts "$1"
    bench key phone
}

opens_contacts() {
    bench key contacts
    sleep 1
    shows "$1"
}

start_server
log_in_phone 1 5341
server send 201 A3801A49 # locked: the drive must wait
bench usb in "$drive"
until_shows "This telephone is locked"
server send 201 A3801A4A
until_shows "Temporarily use contacts from file"
bench key sk1 # replaces the phone's contacts
until_shows "Entries loaded:1"
bench key sk1
until_shows "Add contacts from flash drive"
bench key sk4
knows_dora "Dora Keller"
bench usb out

write_profile 203 9999
bench usb in "$drive"
until_shows "Automatically logging in"
until_shows "Press Cancel to exit USB Login"
bench key sk4
until_shows "Temporarily use contacts from file"
bench key sk4
until_true is_user 201
bench usb out

write_profile 203 1234
bench hook off
bench key 6 0 0
until_shows "Active Call"
bench usb in "$drive"
until_shows "not allowed during a call"
bench key sk4
bench hook on
bench usb out
fill_flash
bench usb in "$drive"
until_shows "Login Error"
bench usb out
until_true is_user 201
empty_flash

bench usb in "$drive"
until_true is_user 203
knows_dora "Dora Keller"
stop_phone
start_phone
until_true is_user 203

# The previous user is logged in again, even if the server is unavailable at the time and the phone restarts.
server silent on
bench usb out
until_true has NVPHONEXT 201
stop_phone
start_phone
has NVPHONEXT 201 || fail "the user of the drive is back without it"
server silent off
until_true is_user 201
has NVUSBLOGIN 0 || fail "the phone still takes its user for that of a drive"
knows_dora "Dora Keller"
