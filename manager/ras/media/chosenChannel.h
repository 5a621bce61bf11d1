// Reads a logical channel that the call server has chosen. Nothing is changed by it.
#pragma once

#include "manager/audio/audio/mediaMessages.h"
#include "manager/ras/media/fastStartResult.h"
#include "manager/ras/media/mediaKeys.h"

struct ChosenChannel {
    FastStartResult result = FastStartResult::malformed;  // the rest counts only when accepted
    MediaKey key;
    RtpDestination farEnd;        // of a receiving channel
    ChosenCodec codec;            // likewise
    std::optional<uint8_t> dscp;  // of a sending channel
};

ChosenChannel readSendingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
// One with reverse parameters. The address in them is the far end's, not the phone's own.
ChosenChannel readReceivingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
