// The requests and responses of the HTTP client. All texts are bytes as transmitted, without a known character set.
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

// Returns true for 502, 503 and 504: the server, or its upstream server, is temporarily unavailable or overloaded.
// Returns false for 0, no response.
constexpr bool isTemporaryError(int status) {
    return status >= HTTP_BAD_GATEWAY && status <= HTTP_GATEWAY_TIMEOUT;
}

// The headers of a message. Names are case-insensitive. If a name occurs twice, the first value is used.
struct CHTTPHeaderInfo {
    struct Entry {
        std::string name;
        std::string value;
    };

    static CHTTPHeaderInfo Parse(std::string_view raw);  // if `raw` contains several responses, parses the last one

    bool HasHeader(std::string_view name) const { return GetHeaderValue(name).has_value(); }
    std::optional<std::string> GetHeaderValue(std::string_view name) const;
    // Returns std::nullopt unless the value starts with digits.
    std::optional<int64_t> GetHeaderIntValue(std::string_view name) const;
    void SetHeaderValue(std::string_view name, std::string_view value);  // replaces a previous value
    void RemoveHeader(std::string_view name);

    int statusCode = 0;  // only in a response; 0 if there is none
    std::string reason;  // the text after the status code
    std::vector<Entry> entries;
};

struct CHTTPRequest {
    std::string method = "GET";  // or "HEAD", "POST", "PUT", "DELETE"
    CHTTPHeaderInfo headers;
    std::string ifModifiedSince;  // empty to omit the header
    std::string entityTag;        // for If-None-Match; empty to omit the header
    std::string body;             // only sent with POST and PUT
    bool followsRedirects = true;
};

struct CHTTPResponse {
    int GetStatusCode() const { return headers.statusCode; }

    CHTTPHeaderInfo headers;
    std::string body;

    // Set by the caller before the request, and not changed by the client.
    size_t sizeLimit = 0;  // a longer `body` ends the request with an error; 0 for no limit
    // If set, receives the body in blocks, without a limit, and `body` remains empty. If the status is not 200, the
    // body is dropped. Returns false to end the request with an error.
    std::function<bool(std::string_view block)> onBody;
};
