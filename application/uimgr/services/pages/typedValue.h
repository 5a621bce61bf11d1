// The rules for numbers and addresses that are typed on the dial pad: what each key adds, and when the value is
// complete.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct TypedValue {
    enum Kind {
        number,
        ipv4Address,    // "*" gives the dot
        ipv6Address,    // "*" gives the colon; pressed again, 2 and 3 give A to F. All eight groups must be typed
        serverAddress,  // IPv4 if the first "*" comes behind a number up to 255, but IPv6 behind "0064" and the like
    };

    Kind kind = number;
    int smallest = 0;  // this and `largest` limit a `number`
    int largest = 0;

    // Returns the text as it is after a dial key (keyCodes.h); none: the key is refused. `again`: the user has quickly
    // pressed the same key again, to get its next character.
    std::optional<std::string> afterKey(std::string text, int key, bool again) const;
    bool isComplete(std::string_view text) const;  // true: the value may be stored
};
