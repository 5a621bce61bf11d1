#!/bin/bash
# A push server of the site, played by curl and nginx, speaks to two phones and has a user speak; ffmpeg is its voice and ear.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../menu.sh"
. "$(dirname "$0")/fileServer.sh"
PORT=8090

# push TYPE FILE [MODE]: prints what the phone answers
push() {
    curl -s -i -m 20 "http://$PHONE_ADDRESS:$PORT/forms/push" --data-urlencode \
        "XMLData=<Push type=\"$1\" mode=\"${3:-normal}\" alert=\"1\"><go href=\"http://$block.1:8080/$2\"/></Push>"
}

# expect_push STATUS TYPE FILE [MODE]
expect_push() {
    local answer
    answer=$(push "${@:2}") || fail "the phone takes no pushes"
    [[ $answer == *"x-Push-Status: $1 "* ]] || fail "a push of type $2 is answered: $answer"
}

port_is_closed() {
    ! push topline text.xml >/dev/null
}

# rtp_port FILE: which the phone has told the content's server last
rtp_port() {
    sed -n "s/.*GET \/$1?rtpLPort=\([0-9]*\) .*/\1/p" "$scratch/pushes" | tail -n 1
}

has_rtp_port() {
    [[ $(rtp_port "$1") ]]
}

# publish_content FILE TEXT
publish_content() {
    publish "$1" "<?xml version=\"1.0\"?>" "<Response>$2</Response>"
}

start_server
HTTP_AT=$block.1:8080 HTTPS_AT=$block.1:8443 serve_files "access_log pushes combined;"
publish_content here.xml ""
publish_content text.xml "<Topline>Fire &amp; smoke</Topline>"
publish_content listen.xml '<Audio packetsize="20"><Promptline>Leave now</Promptline><Url href="RTPRx://START"/></Audio>'
publish_content speak.xml "<Audio packetsize=\"20\"><Url href=\"RTPTx://$block.1:20480\"/></Audio>"
publish_content stop.xml '<Audio><Url href="RTPRx://STOP"/></Audio>'
settings=("TPSLIST=$block.1:8080" "PUSHPORT=$PORT" "SUBSCRIBELIST=http://$block.1:8080/here.xml")
log_in_phone 1 5341 "${settings[@]}"
log_in_phone 2 5311 "${settings[@]}"
for number in 1 2; do
    at_phone $number
    until_true grep -F "GET /here.xml?MAC=$(bench get MACADDR)&Extn=20$number&ip=$PHONE_ADDRESS&SetID=" "$scratch/pushes"
done

at_phone 1
until_logged_in 201
expect_push 200 topline text.xml
until_shows "Fire & smoke"

expect_push 200 receive listen.xml
until_true has_rtp_port listen.xml
until_shows "Leave now"
"$PHONE_BUILD/sound" tone 700 30 "$scratch/said.wav"
ffmpeg -nostdin -v error -re -i "$scratch/said.wav" -ar 8000 -c:a pcm_mulaw -f rtp \
    "rtp://$PHONE_ADDRESS:$(rtp_port listen.xml)?pkt_size=172" >/dev/null &
until_true sounds speaker
expect_push 200 receive stop.xml barge
until_true is_silent speaker
