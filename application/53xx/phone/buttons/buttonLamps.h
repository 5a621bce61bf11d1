// The two lamps of a button. Many call servers tell the state of a call only by what these lamps show.
#pragma once

#include <optional>

#include "core/keys/lampRate.h"

// status: what the call or the feature is doing. select: steady on the call appearance that the user is on, or gets by
// lifting the handset.
enum class LampKind { select, status };

// `lampCode` is the code in a stimulus. None: it has no meaning.
std::optional<LampRate> lampRateOf(int lampCode);

// What both lamps say together.
enum class LampState {
    idle,  // there is no call; the feature is off
    held,
    alerting,
    softHeld,        // held while the user sets up a conference or a transfer
    denial,          // the server has refused what the user has pressed
    active,          // the call is in use at this phone; the feature is on
    inUseElsewhere,  // at another phone that has the same line
};

struct ButtonLamps {
    LampRate statusRate = LampRate::off;
    LampRate selectRate = LampRate::off;
    LampState callState = LampState::idle;
    // What `callState` was before DeriveCallState() last set it, perhaps the same. Denials in a row count as one.
    LampState previousState = LampState::idle;

    // Works out `callState` from the two rates. Call it when both are up to date, since the server changes them one
    // after the other. Rates that mean nothing together leave both states as they are. `isAppearance`: the button is a
    // call appearance.
    void DeriveCallState(bool isAppearance);

    bool isLit() const { return statusRate != LampRate::off; }  // the status lamp is on or flashes
    // The state as if there had been no denial: the call goes on as it was before.
    LampState lastingState() const { return callState == LampState::denial ? previousState : callState; }
};
