# shellcheck shell=bash
# A push server of the site, played by curl; fileServer.sh has its content at $CONTENT, which TPSLIST must name.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/fileServer.sh"

# push TYPE FILE [MODE [SETTINGS]]: prints what the phone answers
push() {
    curl -s -i -m 20 "http://$PHONE_ADDRESS:${PORT:-80}/forms/push" --data-urlencode \
        "XMLData=<Push type=\"$1\" mode=\"${3:-normal}\" alert=\"1\">${4:-}<go href=\"http://$CONTENT/$2\"/></Push>"
}

# expect_push STATUS TYPE FILE [MODE [SETTINGS]]
expect_push() {
    local answer
    answer=$(push "${@:2}") || fail "the phone takes no pushes"
    [[ $answer == *"x-Push-Status: $1 "* ]] || fail "a push of type $2 is answered: $answer"
}

# publish_content FILE INSIDE
publish_content() {
    publish "$1" "<?xml version=\"1.0\"?>" "<Response>$2</Response>"
}
