#!/bin/bash
# The computer behind the phone, simulated with openssl, logs its user in and out.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/server.sh"
. "$(dirname "$0")/certificates.sh"
PASSWORD=918273645 WRONG=546372819 # no port or time in the log looks like them

has_random_string() {
    random=$(bench get SSO_TLV_VALUE) && [[ $random != 000000000000 ]]
}

# connect CERTIFICATE: connects with this client certificate
connect() {
    until_true has_random_string
    rm -f "$scratch/commands"
    mkfifo "$scratch/commands"
    openssl s_client -quiet -connect "$PHONE_ADDRESS:18414" -CAfile "$scratch/site.pem" -verify_return_error \
        -cert "$scratch/$1.pem" -key "$scratch/$1.key" <"$scratch/commands" >"$scratch/answers" 2>/dev/null &
    computer=$!
    exec 3>"$scratch/commands"
}

say() {
    echo "<Velor-SSO>$1</Velor-SSO>" >&3
}

# register EXTENSION PASSWORD: sends a login
register() {
    say "<Register><Extension>$1</Extension><Password>$2</Password><RandomString>$random</RandomString></Register>"
}

answered() {
    tail -n 1 "$scratch/answers" | grep -F "$1"
}

has_ended() {
    ! kill -0 "$computer"
}

until_refused() {
    until_true has_ended
    [[ ! -s $scratch/answers ]] || fail "it was answered: $(<"$scratch/answers")"
    until_true grep "$1" "$PHONE_ROOT/log"
}

# until_dials KEY...: waits for this code, followed by the extension and password of 202
until_dials() {
    for key in "$@" 02 0A 02 0C 09 01 08 02 07 03 06 04 05 0C; do
        until_server_says "202 < 05 38 00 7F $key"
    done
}

trap '' PIPE
users=("user 201 $PASSWORD Anna" "user 202 $PASSWORD Ben")
start_server "${users[@]}"
make_authority site
make_authority stranger
make_certificate phone site "$PHONE_ADDRESS"
make_certificate computer site 10.0.0.1
make_certificate intruder stranger 10.0.0.1
trust site
start_phone
give_certificate phone
stop_phone
start_phone 5341 SSO_ENABLED=1 SSO_CLIENT_CERT=1 SSO_DISCONNECT_ACTION=1 "MYCERTURL=http://$block.1:1/" "SSO_DISCONNECT_FACS=*77"
bench pc in

# The port is not blocked by a client that stops during the handshake, or has a wrong certificate or random string.
until_true has_random_string
exec 4<>"/dev/tcp/$PHONE_ADDRESS/18414"
printf '\x16\x03' >&4
until_true grep "too slow" "$PHONE_ROOT/log"
connect intruder
until_refused "unable to get local issuer"
connect computer
random=abcdefghijkl register 201 $PASSWORD
until_refused "Random string not matching"
connect computer
until_refused "No LOGIN command"

connect computer
say "<Lock/>"
register 201 $WRONG
until_true answered RegistrationFailure
grep -q "<ErrorCode>2<" "$scratch/answers" || fail "a command was taken before the login"
register 201 $PASSWORD
until_true answered RegistrationSuccessful
until_logged_in 201

register 2O2 $PASSWORD
until_true answered RegistrationFailure # the user stays logged in
register 201 $PASSWORD
until_true answered RegistrationSuccessful
fill_flash
register 202 $PASSWORD
until_true answered RegistrationFailure # because the flash is full
empty_flash
say "<Lock/>"
until_true answered LockSuccessful
say "<Unlock/>"
until_true answered UnlockSuccessful
say "<Unregister/>"
until_true answered UnregistrationSuccessful
until_server_says "201 < URQ"
until_shows "Enter Extension"

register 202 $PASSWORD
until_true answered RegistrationSuccessful
until_logged_in 202

# If the call server was unavailable, the computer's session continues.
kill_server
start_other_server 1 "${users[@]}"
until_logged_in 202
say "<FAC><FACvalue>*8</FACvalue></FAC>"
until_dials 0B 08

# The phone waits for the end of the call.
bench pc out
bench key speaker
until_server_says "202 < 05 38 00 80 01"
until_dials 0B 07 07
bench key speaker
until_server_says "202 < URQ"
! grep -e $PASSWORD -e $WRONG -e "$random" -F "$PHONE_ROOT/log" || fail "a secret is in the log"
