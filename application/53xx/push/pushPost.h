// Reads the HTTP request by which a push server posts something to the phone.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "application/53xx/push/pushAnswer.h"

struct PushPost {
    std::string path;
    std::string form;  // "name=value&name=value", still escaped
};

struct PostReading {
    // If there is neither a post nor a refusal, the request is not complete yet.
    std::optional<PushPost> post;
    std::optional<PushAnswer> refusal;  // the answer to a request that is no valid post
    bool takesWml = false;              // the server takes the answer as a WML page
};

// Octets of the longest valid request: 7976 before the form, 5024 in it.
inline constexpr size_t MAX_POST_LENGTH = 13000;
PostReading readPost(std::string_view octets);  // `octets`: all that has come so far

// The unescaped value of the first field with this name. None: there is no such field.
std::optional<std::string> formField(std::string_view form, std::string_view name);
