// Addresses of pages as their authors write them: taken apart, completed from the page that names them, and compared.
#pragma once

#include <optional>
#include <string>
#include <string_view>

enum UrlPart {
    URL_PUNCTUATION = 1,  // ":", "//", "/" and "#" between the parts
    URL_FRAGMENT = 2,
    URL_PATH = 4,  // with the query
    URL_HOST = 8,  // with the port
    URL_SCHEME = 16,
    URL_ALL = 31,
};

// Those parts of `name` that `parts` selects, completed from `related`, the address of the page that holds it.
//
//     url_parse("b.wml#two", "http://h/dir/a.wml", URL_ALL)    "http://h/dir/b.wml#two"
//     url_parse("http://h:81/a.wml", "", URL_HOST)             "h:81"
//
// "?x" leads to the directory's own page, not to that of `related`. Whatever follows a blank is no part of an address.
std::string url_parse(std::string_view name, std::string_view related, int parts);

// The whole address of what a page calls `name`. Blanks in it count, since what the user has typed may stand there.
std::string url_resolve(std::string_view name, std::string_view page);

bool url_isAbsolute(std::string_view url);
bool is_supported_absolute_url(std::string_view url);  // "http", "https" and "wtai"

// The same address in the one form by which pages are told apart: host in small letters, no default port, no "..".
std::string url_simplify(std::string_view url);

// The address with these fields ("name=value&name=value") behind its query, if there are any.
std::string url_withQuery(std::string_view url, std::string_view fields);

std::string url_escape(std::string_view text);  // all but letters, digits and "*-.@_"
std::string url_unescape(std::string_view text);

// Of an address such as "RTPRx://10.0.0.1:5004" or "RTPRx:10.0.0.1:5004"; none without such a scheme.
std::optional<std::string> rtpUrlHost(std::string_view url);
std::optional<std::string> rtpUrlPort(std::string_view url);
