#include "application/uimgr/pushAdmission.h"

#include <algorithm>

namespace {

enum PushType { DISPLAY = 0, TOP_LINE = 1, AUDIO = 2, AUDIO_RECEIVE = 6, AUDIO_TRANSMIT = 7, AUDIO_MULTICAST = 9 };
enum Capability { CAN_TRANSMIT = 0, CAN_RECEIVE = 1, CAN_DISPLAY = 2, CAN_TOP_LINE = 3 };

// 0 refuses the push, 1 admits it when it barges in, 2 always.
int admittedBy(std::string_view capabilities, int pushType) {
    const auto digit = [&](size_t place) { return place < capabilities.size() ? capabilities[place] - '0' : 0; };
    switch (pushType) {
        case AUDIO_TRANSMIT:
            return digit(CAN_TRANSMIT);
        case AUDIO_RECEIVE:
        case AUDIO_MULTICAST:
            return digit(CAN_RECEIVE);
        case DISPLAY:
            return digit(CAN_DISPLAY);
        case TOP_LINE:
            return digit(CAN_TOP_LINE);
    }
    return std::min(digit(CAN_TRANSMIT), digit(CAN_RECEIVE));  // AUDIO: both ways
}

bool isKnown(int pushType) {
    return pushType == DISPLAY || pushType == TOP_LINE || pushType == AUDIO || pushType == AUDIO_RECEIVE ||
           pushType == AUDIO_TRANSMIT || pushType == AUDIO_MULTICAST;
}

}  // namespace

PushAdmission admitPush(int pushType, bool barge, const PushSituation& now) {
    using enum PushAdmission;
    if (!isKnown(pushType))
        return rejected;
    const int admitted = admittedBy(now.capabilities, pushType);
    if (admitted <= 0 || (admitted == 1 && !barge))
        return disabled;
    if (now.mustNotBeDisturbed)
        return rejected;
    if (barge)
        return granted;
    if (pushType == DISPLAY || pushType == TOP_LINE)
        return now.callActive || now.callAlerting || now.editing ? deferred : granted;
    return now.offHook || now.callAlerting ? rejected : granted;
}
