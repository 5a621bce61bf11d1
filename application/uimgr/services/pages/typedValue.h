// Values that are typed on the dial pad, digit by digit: what may stand there, and what each key does to it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct TypedValue {
    enum Kind {
        number,
        ipv4Address,    // star types the dot
        ipv6Address,    // star types the colon; the keys 2 and 3 also give A to F. All eight groups are typed.
        serverAddress,  // either; the first group tells which
    };

    Kind kind = number;
    int smallest = 0;  // of a number
    int largest = 0;

    // The text after a dial key; none when that key is refused. A key that is tapped again goes on to its next
    // character.
    std::optional<std::string> afterKey(std::string text, int key, bool again) const;
    bool isWhole(std::string_view text) const;  // so that it may be stored
};
