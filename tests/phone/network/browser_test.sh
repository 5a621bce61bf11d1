#!/bin/bash
# The browser shows a page converted by html2wml, submits a form, and follows links, including links that make calls.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/../menu.sh"
www=$scratch/www
mkdir -p "$www/secret"

# publish FILE LINE...
publish() {
    printf '%s\n' "${@:2}" >"$www/$1"
}

# go_to LINE TEXT: moves from the top of the page to this line, follows its link, and waits for TEXT
go_to() {
    # shellcheck disable=SC2046
    bench key $(yes down | head -n "$1") ok
    until_shows "$2"
}

start_server
cat >"$scratch/lighttpd.conf" <<END
server.modules = ("mod_auth", "mod_authn_file", "mod_alias", "mod_cgi")
server.document-root = "$www"
server.bind = "$block.1"
server.port = 8080
mimetype.assign = (".wml" => "text/vnd.wap.wml", ".wbmp" => "image/vnd.wap.wbmp", "" => "text/html")
alias.url = ("/to/" => "/usr/lib/cgi-bin/")
\$HTTP["url"] =~ "^/to/|[.]cgi" { cgi.assign = ("" => "") }
auth.backend = "plain"
auth.backend.plain.userfile = "$scratch/users"
auth.require = ("/secret" => ("method" => "digest", "realm" => "kitchen", "require" => "valid-user"))
END
echo "u:p" >"$scratch/users"
pbmtext Soup 2>/dev/null | pbmtowbmp >"$www/soup.wbmp"
publish home.wml '<wml><card title="Canteen"><p><a href="form.wml">Order</a>' \
    '<a href="wtai://wp/mc;%2B1%20600;Kitchen">Call</a><a href="secret/the recipe.wml">Recipe</a>' \
    '<a href="slow.cgi">Slow</a><a href="wtai://wp/ap;600;Kitchen">Save</a><img src="soup.wbmp"/><img src="gone"/>' \
    "<a href=\"/to/html2wml?url=http://$block.1:8080/page.html\">Page</a></p></card></wml>"
publish page.html '<html><head><title>Old page</title></head><body><h1>Bread</h1><a href="home.wml">Back</a></body></html>'
publish form.wml '<wml><card title="Order"><do label="Send"><go method="post" href="order.cgi">' \
    '<postfield name="n" value="$n"/><setvar name="n" value=""/><postfield name="dish" value="$(dish)"/></go></do>' \
    '<p><input name="n" format="*N" inputformat="Num"/><select name="dish"><option value="a&amp;b">Both</option></select>' \
    '<a href="home.wml" accesskey="4">Home</a></p></card></wml>'
publish 'secret/the recipe.wml' '<wml><card title="Recipe"><p>Water</p></card></wml>'
publish order.cgi '#!/bin/sh' 'echo "Content-Type: text/vnd.wap.wml"' 'echo' \
    'echo "<wml><card title=\"Thanks\"><p>$(cat | sed "s/&/ and /g")</p></card></wml>"'
publish slow.cgi '#!/bin/sh' 'exec sleep 60'
chmod +x "$www"/*.cgi
lighttpd -D -f "$scratch/lighttpd.conf" 2>"$scratch/server-web.log" &
start_phone 5341 "WMLHOME=http://$block.1:8080/home.wml"
log_in 201
until_logged_in 201

open_menu
press down ok "Canteen"
go_to 8 "Bread" # below the pictures, one of which does not exist
bench key left
until_shows "Canteen"

# The input survives a call, and the form submits it.
go_to 1 "Both"
press down "Enter text"
bench key 4 2
have_a_call
open_menu
press down ok "42"
press ok "Send"
until_true lacks "Enter text" # the next digit would be dialled
press ok "Done" # opens the field again without changing it
press sk3 "Send"
bench key down ok
press sk1 "n=42 and dish=a%26b"
press left left "Canteen"

go_to 4 "Loading..."
press sk2 "Press OK"
bench key up up up up
go_to 3 "kitchen"
press 7 ok 7 ok "Not accepted"
press 8 8 ok 7 ok "Water"
press left "Canteen"
go_to 2 "Echo 600"
stop_phone
grep -a "p=\|:p@" "$PHONE_ROOT/log" && fail "a password stands in the log"
true
