// Functions that parse, resolve and compare the URLs of pages.
#pragma once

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

// Returns the selected parts of the URL `name`. A relative URL is first resolved against `baseUrl`, the URL of the page
// that contains it. The fragment of `baseUrl` is ignored.
//
//     url_parse("b.wml#two", "http://h/dir/a.wml", URL_ALL)    "http://h/dir/b.wml#two"
//     url_parse("?x", "http://h/dir/a.wml", URL_ALL)           "http://h/dir/?x"
//     url_parse("http://h:81/a.wml", "", URL_HOST)             "h:81"
//
// A URL ends at its first space: the rest is ignored.
std::string url_parse(std::string_view name, std::string_view baseUrl, int parts);

// Returns the absolute URL of a link on `page`. Removes spaces at both ends, and replaces others with "%20", since
// the user may have typed them.
std::string url_resolve(std::string_view name, std::string_view page);

bool url_isAbsolute(std::string_view url);             // begins with a scheme, such as "http:"
bool is_supported_absolute_url(std::string_view url);  // begins with "http://", "https://" or "wtai://"

// Returns a normalised URL for comparisons: host in lower case, no default port, no "..".
std::string url_simplify(std::string_view url);

// Appends fields ("name=value&name=value") to the query of the URL.
std::string url_withQuery(std::string_view url, std::string_view fields);

std::string url_escape(std::string_view text);    // escapes all but letters, digits and "*-.@_"
std::string url_unescape(std::string_view text);  // also turns "%%" into "%", but leaves "+" as it is

// For URLs with "RTPRx:", "RTPTx:" or "http:", such as "RTPRx:10.0.0.1:5004". Empty if the URL has no such part.
std::string rtpUrlHost(std::string_view url);
std::string rtpUrlPort(std::string_view url);
