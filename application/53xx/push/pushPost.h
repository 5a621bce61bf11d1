// What a push server posts to the phone, read from its octets as they come.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "application/53xx/push/pushAnswer.h"

struct PushPost {
    std::string path;
    std::string form;  // "name=value&name=value", escaped
};

struct PostReading {
    std::optional<PushPost> post;
    std::optional<PushAnswer> refusal;  // without either there is more to come
    bool takesWml = false;
};

inline constexpr size_t LONGEST_POST = 13000;  // by then it is read, or refused
PostReading readPost(std::string_view octets);

std::optional<std::string> formField(std::string_view form, std::string_view name);  // the value, unescaped
