// Parses the HTTP request with which a push server sends a push.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "application/53xx/push/pushResponse.h"

struct PushPost {
    std::string path;
    std::string form;  // "name=value&name=value", still escaped
};

struct PostParseResult {
    std::optional<PushPost> post;       // the valid request. If neither this nor `error` is set, it is still incomplete
    std::optional<PushResponse> error;  // the response to an invalid request
    bool acceptsWml = false;            // the server accepts a response in WML
};

// The maximum size of a valid request in bytes: 7976 for request line and headers, 5024 for the form.
inline constexpr size_t MAX_POST_LENGTH = 13000;
PostParseResult parsePost(std::string_view octets);  // `octets`: everything received so far

// Returns the unescaped value of the first field with this name, or std::nullopt if there is none.
std::optional<std::string> formField(std::string_view form, std::string_view name);
