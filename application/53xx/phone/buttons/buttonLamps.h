// The two lamps of a button. The call server says nothing else about a call: what they show is its state.
#pragma once

#include <optional>

#include "core/keys/lampRate.h"

enum class LampKind { select, status };

// From the code in a stimulus; some have no meaning.
std::optional<LampRate> lampRateOf(int lampCode);

enum class LampState {
    idle,
    held,
    alerting,
    softHeld,  // while a conference or a transfer is set up
    denial,
    active,  // of a feature: it is on
    inUseElsewhere,
};

struct ButtonLamps {
    LampRate statusRate = LampRate::off;
    LampRate selectRate = LampRate::off;  // steady on the appearance that the handset would use
    LampState callState = LampState::idle;
    LampState lastState = LampState::idle;

    // Once both lamps have settled. A pair of rates without a meaning changes nothing.
    void DeriveCallState(bool isAppearance);

    bool isLit() const { return statusRate != LampRate::off; }
    // A denial is a remark, not a state: what was before it still holds.
    LampState lastingState() const { return callState == LampState::denial ? lastState : callState; }
};
