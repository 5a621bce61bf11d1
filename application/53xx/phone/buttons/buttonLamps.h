// The two lamps of a button. With many call servers, they are the only information about the state of a call.
#pragma once

#include <optional>

#include "core/keys/lampRate.h"

// status: the state of the call or the feature. select: steady on the call appearance that the user is on, or would get
// by lifting the handset.
enum class LampKind { select, status };

// `lampCode` is the code in a stimulus. Returns std::nullopt for an unknown code.
std::optional<LampRate> lampRateOf(int lampCode);

// The state that both lamps indicate together.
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
    // The value of `callState` before the last DeriveCallState(). It may be the same value. Repeated denials are
    // treated as a single one.
    LampState previousState = LampState::idle;

    // Sets `callState` from the two rates. Call it when both are up to date, since the server changes them one after
    // the other. If the combination has no meaning, both states stay as they are. `isAppearance`: the button is a call
    // appearance.
    void DeriveCallState(bool isAppearance);

    bool isLit() const { return statusRate != LampRate::off; }  // the status lamp is on or flashing
    // The state of the call, ignoring a denial, which does not affect it.
    LampState lastingState() const { return callState == LampState::denial ? previousState : callState; }
};
