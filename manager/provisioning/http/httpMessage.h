// The requests and responses of the HTTP client. All texts are bytes as they are on the wire, in no known character
// set.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum HttpStatus {
    HTTP_OK = 200,
    HTTP_ACCEPTED = 202,
    HTTP_NO_CONTENT = 204,
    HTTP_MOVED_PERMANENTLY = 301,
    HTTP_FOUND = 302,
    HTTP_SEE_OTHER = 303,
    HTTP_TEMPORARY_REDIRECT = 307,
    HTTP_UNAUTHORIZED = 401,
    HTTP_FORBIDDEN = 403,
    HTTP_NOT_FOUND = 404,
    HTTP_BAD_GATEWAY = 502,
    HTTP_SERVICE_UNAVAILABLE = 503,
    HTTP_GATEWAY_TIMEOUT = 504,
};

// True for 502, 503 and 504: the server, or one behind it, is away or overloaded. Later it may answer. For 0, no
// response, the result is false.
constexpr bool isServerAway(int status) {
    return status >= HTTP_BAD_GATEWAY && status <= HTTP_GATEWAY_TIMEOUT;
}

// The header lines of a message. Names match in any case. Where a name occurs twice, the first value counts.
struct CHTTPHeaderInfo {
    struct Entry {
        std::string name;
        std::string value;
    };

    static CHTTPHeaderInfo Parse(std::string_view raw);  // if `raw` contains several responses, reads the last response

    bool HasHeader(std::string_view name) const { return GetHeaderValue(name).has_value(); }
    std::optional<std::string> GetHeaderValue(std::string_view name) const;
    std::optional<int64_t> GetHeaderIntValue(std::string_view name) const;  // none unless the value begins with digits
    void SetHeaderValue(std::string_view name, std::string_view value);     // replaces a former value
    void RemoveHeader(std::string_view name);

    int statusCode = 0;  // only in a response; 0: none has come
    std::string reason;  // the text behind the status code
    std::vector<Entry> entries;
};

struct CHTTPRequest {
    std::string method = "GET";  // or "HEAD", "POST", "PUT", "DELETE"
    CHTTPHeaderInfo headers;
    std::string ifModifiedSince;  // empty: no such header
    std::string entityTag;        // for If-None-Match; empty: no such header
    std::string body;             // sent with a POST or PUT only
    bool followsRedirects = true;
};

struct CHTTPResponse {
    int GetStatusCode() const { return headers.statusCode; }

    CHTTPHeaderInfo headers;
    std::string body;

    // The caller sets these two before the request; the client leaves them as they are.
    size_t sizeLimit = 0;  // a longer `body` ends the request with an error; 0: no limit
    // If set, gets the body block by block, without a limit, and `body` stays empty. If the status is not 200, the body
    // is lost. The function answers false to end the request with an error.
    std::function<bool(std::string_view block)> onBody;
};
