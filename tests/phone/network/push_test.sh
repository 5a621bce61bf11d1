#!/bin/bash
# A push server, simulated with curl and nginx, shows a text and a page, and plays an announcement to the user, who
# answers. ffmpeg sends and receives the audio.
# shellcheck disable=SC2154
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"
. "$(dirname "$0")/../menu.sh"
. "$(dirname "$0")/pushServer.sh"
PORT=8090 GROUP=239.1.1.1
FFMPEG=(ffmpeg -nostdin -v error -y)

port_is_open() {
    push topline nothing.xml >/dev/null
}

port_is_closed() {
    ! port_is_open
}

# learns_port FILE: sets $rtp_port to the port for the audio, from the phone's request for this content
learns_port() {
    rtp_port=$(sed -n "s/.*GET \/$1?rtpLPort=\([0-9]*\) .*/\1/p" "$scratch/pushes" | tail -n 1)
    [[ $rtp_port ]]
}

# speak_to ADDRESS PORT: sends audio to this address
speak_to() {
    exec "${FFMPEG[@]}" -re -i "$scratch/voice1.wav" -ar 8000 -c:a pcm_mulaw -f rtp "rtp://$1:$2?pkt_size=172" >/dev/null
}

ip link set lo up multicast on
ip route add 239.0.0.0/8 dev lo
start_server
CONTENT=$block.1:8080
HTTP_AT=$CONTENT HTTPS_AT=$block.1:8443 serve_files "access_log pushes combined;"
publish_content here.xml ""
publish_content text.xml "<Topline>Fire &amp; smoke</Topline>"
publish_content hear.xml '<Audio packetsize="20"><Promptline>Leave now</Promptline><Url href="RTPRx://START"/></Audio>'
publish_content speak.xml "<Audio packetsize=\"20\"><Url href=\"RTPTx://$block.1:20480\"/></Audio>"
publish_content stop.xml '<Audio><Url href="RTPRx://STOP"/></Audio>'
publish lunch.wml '<wml><card title="Lunch"><p>Soup</p></card></wml>'
publish page.wml '<?xml version="1.0"?>' '<wml><card title="Ways out" dialpad="accesskey">' \
    '<p>Leave by the north stairs.<input name="who"/><a href="wtai://wp/mc;601" accesskey="6">Call</a></p></card></wml>'
publish later.wml '<wml><card title="Call back" ontimer="#due"><timer value="150"/>' \
    '<p><a href="wtai://wp/mc;601">The kitchen</a><a href="slow.wml">Menu</a></p></card>' \
    '<card id="due" title="Now" onenterforward="wtai://wp/mc;600"><p>Due</p></card></wml>'
publish slow.wml "<wml><card title=\"Menu\"><p><img src=\"http://$block.1:8081/\"/></p></card></wml>"
/usr/bin/python3 -c "import socket, signal; server = socket.create_server(('', $PORT)); signal.pause()" &
other=$!
log_in_phone 1 5341 "TPSLIST=$block.1:8080" "PUSHPORT=$PORT" "WMLHOME=http://$block.1:8080/page.wml" \
    "SUBSCRIBELIST=http://$block.1:8080/here.xml"
until_shows "Feature List"
until_true grep -F "GET /here.xml?MAC=$(bench get MACADDR)&Extn=201&ip=$PHONE_ADDRESS&SetID=" "$scratch/pushes"

# At first, another program uses the port.
until_true has PUSHCAP 0000
end_server $other
until_true port_is_open
expect_setting PUSHCAP 2222
# A page that does not use digits leaves them to the phone.
expect_push 200 display lunch.wml
until_shows "Soup"
press 6 0 0 "Echo 600"
press speaker phone "Feature List"

expect_push 200 topline text.xml
until_shows "Fire & smoke"

# The screen of an announcement covers the page that the user has opened from a pushed one.
expect_push 200 display lunch.wml
until_shows "Soup"
press sk1 "Ways out"
expect_push 200 receive hear.xml
until_shows "Leave now"
expect_push 200 receive stop.xml
until_shows "Ways out"
press phone "Feature List"

expect_push 200 display page.wml
until_shows "Ways out"
press down down "Enter text"
expect_push 204 display later.wml
press 2 "Bksp"
press ok "north"
press phone "Feature List"

keep_speaking 1
expect_push 200 receive hear.xml # ends after 20 s without audio
until_true learns_port hear.xml
speak_to "$PHONE_ADDRESS" "$rtp_port" &
until_shows "Leave now"
until_true hears 1 speaker
expect_push 200 receive stop.xml
until_true is_silent speaker

# A call arrives during the announcement.
expect_push 200 receive hear.xml
until_shows "Leave now"
server ring 201
until_shows "Incoming Call"
until_true rings
bench hook off
until_true hears 1 handset
go_on_hook

speak_to $GROUP 20482 &
expect_push 200 multicast hear.xml normal \
    "<set name=\"multicastip\" value=\"$GROUP\"/><set name=\"rtpLPort\" value=\"20482\"/>"
until_true hears 1 speaker
press sk4 "Feature List"
until_true is_silent speaker

# During a call, only pushes in barge mode are accepted, and the call continues in the background.
keep_speaking 1
call_number 600
until_true hears 1 handset
expect_push 208 receive hear.xml
expect_push 200 transmit speak.xml barge
until_shows "Yes"
press sk1 "press Talk"
press sk1 "You are sending"
printf '%s\n' v=0 "c=IN IP4 $block.1" "m=audio 20480 RTP/AVP 0" >"$scratch/user.sdp"
"${FFMPEG[@]}" -protocol_whitelist file,udp,rtp -analyzeduration 1 -i "$scratch/user.sdp" -t 0.5 "$scratch/user.wav"
(($("$PHONE_BUILD/sound" peak 700 "$scratch/user.wav") > AUDIBLE)) || fail "the push server does not hear the user"
press sk4 "Active Call"
until_true hears 1 handset
go_on_hook

# The page that was deferred while the user was typing is shown now, and only calls numbers that the user selects.
open_menu
choose "Browser"
until_shows "Call back"
press down "Press OK"
until_shows "Due"
press left "The kitchen"
press down ok "601"
press speaker phone "Feature List"

# A link leads to a page with a picture that never loads. A push replaces it.
/usr/bin/python3 -c "import socket, signal; server = socket.create_server(('$block.1', 8081)); signal.pause()" &
open_menu
choose "Browser"
until_shows "The kitchen"
press down ok "Loading..."
expect_push 200 display page.wml barge
until_shows "Ways out"
keep_speaking 1
call_number 600 # regardless of what has the focus and uses the dial pad
until_shows "Echo 600"
until_true hears 1 handset
go_on_hook
press phone "Feature List"

log_off
until_shows "Enter Extension"
until_true port_is_closed
