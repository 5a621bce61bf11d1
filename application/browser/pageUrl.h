// Functions for the addresses of pages: to take them apart, to complete a relative address, and to compare two.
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

// Returns the chosen parts of the address `name`. A relative address is first completed from `related`, the address of
// the page that names it. The fragment of `related` is never taken.
//
//     url_parse("b.wml#two", "http://h/dir/a.wml", URL_ALL)    "http://h/dir/b.wml#two"
//     url_parse("?x", "http://h/dir/a.wml", URL_ALL)           "http://h/dir/?x"
//     url_parse("http://h:81/a.wml", "", URL_HOST)             "h:81"
//
// Ignores what follows a blank in an address.
std::string url_parse(std::string_view name, std::string_view related, int parts);

// Returns the complete address of what a page names. Blanks at either end are dropped; others become "%20", since the
// user may have typed them.
std::string url_resolve(std::string_view name, std::string_view page);

bool url_isAbsolute(std::string_view url);             // true: it begins with a scheme, such as "http:"
bool is_supported_absolute_url(std::string_view url);  // true: it begins with "http://", "https://" or "wtai://"

// Returns the address in a standard form, by which two can be compared: host in small letters, no default port, no
// "..".
std::string url_simplify(std::string_view url);

// Adds fields ("name=value&name=value") to the query of the address.
std::string url_withQuery(std::string_view url, std::string_view fields);

std::string url_escape(std::string_view text);    // escapes all but letters, digits and "*-.@_"
std::string url_unescape(std::string_view text);  // also makes "%%" into "%". A "+" stays

// For addresses with "RTPRx:", "RTPTx:" or "http:", such as "RTPRx:10.0.0.1:5004". None or "": no such part.
std::optional<std::string> rtpUrlHost(std::string_view url);
std::optional<std::string> rtpUrlPort(std::string_view url);
