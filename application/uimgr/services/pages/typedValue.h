// The rules for typing numbers and addresses on the dial pad: what each key adds, and when the value is complete.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct TypedValue {
    enum Kind {
        number,
        ipv4Address,    // "*" types the dot
        ipv6Address,    // "*" types the colon, and multi-tap on 2 and 3 types A to F. All eight groups are required
        serverAddress,  // IPv4 if the first "*" follows one to three digits up to 255, otherwise IPv6
    };

    Kind kind = number;
    int smallest = 0;  // the limits of a `number`
    int largest = 0;

    // Returns the text after a dial key (keyCodes.h), or std::nullopt if the key is not valid here. `again`: the user
    // has pressed the same key again within the multi-tap timeout, to select its next character.
    std::optional<std::string> afterKey(std::string text, int key, bool again) const;
    bool isComplete(std::string_view text) const;  // returns true if the value may be stored
};
