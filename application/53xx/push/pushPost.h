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
    // Neither of them: the request is not complete yet.
    std::optional<PushPost> post;
    std::optional<PushAnswer> refusal;
    bool takesWml = false;  // the server takes the answer as a WML page
};

inline constexpr size_t LONGEST_POST = 13000;   // a longer request is refused
PostReading readPost(std::string_view octets);  // all that has come so far

// The unescaped value of the field with this name.
std::optional<std::string> formField(std::string_view form, std::string_view name);
