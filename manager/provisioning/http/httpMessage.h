// What the HTTP client sends and what it gets back. Texts are bytes, as they are on the wire.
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

// What stands in front of a server that is away may answer in its place.
constexpr bool isServerAway(int status) {
    return status >= HTTP_BAD_GATEWAY && status <= HTTP_GATEWAY_TIMEOUT;
}

// Names match in any case; of two entries with one name the first counts.
struct CHTTPHeaderInfo {
    struct Entry {
        std::string name;
        std::string value;
    };

    static CHTTPHeaderInfo Parse(std::string_view raw);  // of several responses the last

    bool HasHeader(std::string_view name) const { return GetHeaderValue(name).has_value(); }
    std::optional<std::string> GetHeaderValue(std::string_view name) const;
    std::optional<int64_t> GetHeaderIntValue(std::string_view name) const;  // none unless it begins with digits
    void SetHeaderValue(std::string_view name, std::string_view value);
    void RemoveHeader(std::string_view name);

    int statusCode = 0;  // 0: no answer has come
    std::string reason;
    std::vector<Entry> entries;
};

struct CHTTPRequest {
    std::string method = "GET";  // or "HEAD", "POST", "PUT", "DELETE"
    CHTTPHeaderInfo headers;
    std::string ifModifiedSince;
    std::string entityTag;
    std::string body;  // of a POST or PUT
    bool followsRedirects = true;
};

struct CHTTPResponse {
    int GetStatusCode() const { return headers.statusCode; }

    CHTTPHeaderInfo headers;
    std::string body;

    // These two are the caller's, and outlast a request.
    size_t sizeLimit = 0;  // of the body; 0: none
    // Gets the body of a 200 block by block as it comes, and nothing is kept. False ends the transfer.
    std::function<bool(std::string_view block)> takeBody;
};
