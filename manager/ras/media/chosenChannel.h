// Reads a logical channel that the call server has chosen from the phone's offers. These functions change nothing.
#pragma once

#include "manager/audio/audio/mediaMessages.h"
#include "manager/ras/media/fastStartResult.h"
#include "manager/ras/media/mediaKeys.h"

struct ChosenChannel {
    FastStartResult result = FastStartResult::malformed;  // the other fields hold something only if it is `accepted`
    MediaKey key;
    RtpDestination farEnd;        // where the phone sends its speech; H.245 names it in the receiving channel
    ChosenCodec codec;            // only in a receiving channel
    std::optional<uint8_t> dscp;  // the priority of the phone's packets; only in a sending channel
};

ChosenChannel readSendingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
// `channel` must have reverse parameters.
ChosenChannel readReceivingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
