#include "application/53xx/phone/buttons/buttonLamps.h"

namespace {

std::optional<LampState> stateShownBy(const ButtonLamps& lamps, bool isAppearance) {
    switch (lamps.statusRate) {
        case LampRate::off:
            if (!isAppearance && lamps.selectRate == LampRate::steady && lamps.previousState == LampState::idle)
                return std::nullopt;
            return LampState::idle;
        case LampRate::held:
            return LampState::held;
        case LampRate::brokenFlutter:
            return isAppearance ? std::nullopt : std::optional(LampState::inUseElsewhere);
        case LampRate::inverseWink:
            return std::nullopt;
        case LampRate::ringing:
            return LampState::alerting;
        case LampRate::softHeld:
            return LampState::softHeld;
        case LampRate::denial:
            return LampState::denial;
        case LampRate::steady:
            if (!isAppearance || lamps.selectRate == LampRate::steady)
                return LampState::active;
            return lamps.selectRate == LampRate::off ? std::optional(LampState::inUseElsewhere) : std::nullopt;
    }
    return std::nullopt;
}

}  // namespace

std::optional<LampRate> lampRateOf(int lampCode) {
    constexpr int CODE_OF_RATE[] = {0, 2, 3, 9, 8, 10, 13, 15};
    for (int rate = 0; const int code : CODE_OF_RATE) {
        if (code == lampCode)
            return static_cast<LampRate>(rate);
        ++rate;
    }
    return std::nullopt;
}

void ButtonLamps::DeriveCallState(bool isAppearance) {
    if (const auto state = stateShownBy(*this, isAppearance)) {
        if (callState != LampState::denial || *state != LampState::denial)
            previousState = callState;
        callState = *state;
    }
}
