# shellcheck shell=bash
# Stands in for the site's push server with curl. fileServer.sh serves its content at $CONTENT, which must be in
# TPSLIST.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "${BASH_SOURCE[0]}")/fileServer.sh"

# push TYPE FILE [MODE [SETTINGS]]: prints the phone's response
push() {
    curl -s -i -m 20 "http://$PHONE_ADDRESS:${PORT:-80}/forms/push" --data-urlencode \
        "XMLData=<Push type=\"$1\" mode=\"${3:-normal}\" alert=\"1\">${4:-}<go href=\"http://$CONTENT/$2\"/></Push>"
}

# expect_push STATUS TYPE FILE [MODE [SETTINGS]]: pushes, and compares the status in the phone's response
expect_push() {
    local answer
    answer=$(push "${@:2}") || fail "the phone takes no pushes"
    [[ $answer == *"x-Push-Status: $1 "* ]] || fail "a push of type $2 is answered: $answer"
}

# publish_content FILE INSIDE: publishes a response document with this content
publish_content() {
    publish "$1" "<?xml version=\"1.0\"?>" "<Response>$2</Response>"
}
