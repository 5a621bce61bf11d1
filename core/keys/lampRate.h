// How the lamp of a key shines or flashes. The call server and the button modules use these numbers.
#pragma once

#include <iterator>

enum class LampRate {
    off,
    held,
    brokenFlutter,  // a feature is in use at another phone; says nothing about a call
    inverseWink,    // says nothing about a call
    ringing,
    softHeld,  // held while the user sets up a conference or a transfer
    denial,    // the server has refused what the user has pressed
    steady,  // a feature is on, or a call is in use: here if the key's select lamp is steady too, else at another phone
};

// For developers and ./bench; the user does not see these names.
constexpr const char* nameOf(LampRate rate) {
    constexpr const char* NAMES[] = {"off",     "held",      "broken flutter", "inverse wink",
                                     "ringing", "soft held", "denial",         "on"};
    static_assert(std::size(NAMES) == static_cast<size_t>(LampRate::steady) + 1);
    return NAMES[static_cast<int>(rate)];
}
