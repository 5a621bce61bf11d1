// What the lamp of a key can show, numbered as in the protocol of the button modules. The call server uses
// other numbers. How the phone's own lamps flash for each value is another matter: see patternOf() (lamps.h).
#pragma once

#include <iterator>

enum class LampRate {
    off,
    held,           // a call is on hold. For a feature, see `ringing`
    brokenFlutter,  // a feature is in use at another phone. Has no meaning for a call
    inverseWink,    // has no meaning to the phone, which only flashes the lamp
    // A call rings. On a feature button, this and `held` mean for example that an agent has requested a work mode, but
    // does not have it yet.
    ringing,
    softHeld,  // a call is on hold while the user sets up a conference or a transfer
    denial,    // the server has rejected the key press
    // A feature is on, or a call is active. The key's second lamp ("select") is steady if the call is at this phone,
    // and off if it is at another one.
    steady,
};

// Returns a name for developers and ./bench, which users never see.
constexpr const char* nameOf(LampRate rate) {
    constexpr const char* NAMES[] = {"off",     "held",      "broken flutter", "inverse wink",
                                     "ringing", "soft held", "denial",         "on"};
    static_assert(std::size(NAMES) == static_cast<size_t>(LampRate::steady) + 1);
    return NAMES[static_cast<int>(rate)];
}
