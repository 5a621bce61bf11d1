// How the lamp of a key shines or flashes. The button modules use these numbers; the call server has others.
#pragma once

#include <iterator>

enum class LampRate {
    off,
    held,           // a call is on hold. For a feature see `ringing`
    brokenFlutter,  // a feature is in use at another phone. For a call it has no meaning
    inverseWink,    // has no meaning: the lamp flashes, and the phone goes on as before
    ringing,        // a call rings. For a feature this and `held` can mean other things, such as a requested work mode
    softHeld,       // held while the user sets up a conference or a transfer
    denial,         // the server has refused what the user has pressed
    // A feature is on, or a call is in use. The key's second lamp ("select") says where the call is: steady, at this
    // phone; off, at another one.
    steady,
};

// For developers and ./bench; the user does not see these names.
constexpr const char* nameOf(LampRate rate) {
    constexpr const char* NAMES[] = {"off",     "held",      "broken flutter", "inverse wink",
                                     "ringing", "soft held", "denial",         "on"};
    static_assert(std::size(NAMES) == static_cast<size_t>(LampRate::steady) + 1);
    return NAMES[static_cast<int>(rate)];
}
