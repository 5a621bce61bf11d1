/*
 * Checks a push in a fixed order, and the first check that applies decides: the setting,
 * `mustNotBeDisturbed`, `barge`, and last what the phone is doing. Since the setting comes first,
 * a push that it forbids is reported as disabled even while a password is being entered.
 */
#include "application/uimgr/pushAdmission.h"

#include <algorithm>

namespace {

enum Capability { CAN_TRANSMIT = 0, CAN_RECEIVE = 1, CAN_DISPLAY = 2, CAN_TOP_LINE = 3 };

// Returns the digit of PUSHCAP for this type of push: 0 never admits it, 1 only with `barge`, and 2 always.
int capabilityOf(std::string_view capabilities, PushType pushType) {
    // Missing digits count as 0: with "22", pages and texts in the top line are disabled.
    const auto digit = [&](size_t index) { return index < capabilities.size() ? capabilities[index] - '0' : 0; };
    switch (pushType) {
        case PushType::transmit:
            return digit(CAN_TRANSMIT);
        case PushType::receive:
        case PushType::multicast:
            return digit(CAN_RECEIVE);
        case PushType::display:
            return digit(CAN_DISPLAY);
        case PushType::topLine:
            return digit(CAN_TOP_LINE);
        case PushType::audio:  // in both directions
            // The stricter digit decides: with "21", such a push needs `barge`.
            return std::min(digit(CAN_TRANSMIT), digit(CAN_RECEIVE));
        case PushType::subscribe:
            break;
    }
    return 0;
}

}  // namespace

PushAdmission admitPush(PushType pushType, bool barge, const PushContext& now) {
    using enum PushAdmission;
    if (pushType == PushType::subscribe)  // interrupts nobody, so it needs no admission
        return rejected;
    const int capability = capabilityOf(now.capabilities, pushType);
    if (capability <= 0 || (capability == 1 && !barge))
        return disabled;
    if (now.mustNotBeDisturbed)
        return rejected;
    if (barge)
        return granted;
    // Pages and texts can be shown later, so they are deferred where audio is rejected.
    if (pushType == PushType::display || pushType == PushType::topLine)
        return now.callActive || now.callAlerting || now.editing ? deferred : granted;
    return now.offHook || now.callAlerting ? rejected : granted;
}
