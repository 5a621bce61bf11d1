// Reads a logical channel that the call server has chosen from the phone's offers.
#pragma once

#include "manager/audio/audio/mediaMessages.h"
#include "manager/ras/media/fastStartResult.h"
#include "manager/ras/media/mediaKeys.h"

struct ChosenChannel {
    FastStartResult result = FastStartResult::malformed;  // the other fields hold something only if it is `accepted`
    MediaKey key;                                         // how the packets of this channel are encrypted, if at all

    // --- Only from readReceivingChannel() ---
    RtpDestination farEnd;  // where the phone sends its speech
    ChosenCodec codec;      // for both directions

    // --- Only from readSendingChannel() ---
    std::optional<uint8_t> dscp;  // the priority of the phone's packets; none: the server names no valid one
};

// For a channel without reverse parameters: the phone sends its speech in it.
ChosenChannel readSendingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
// For a channel with reverse parameters: the phone receives speech in it.
ChosenChannel readReceivingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
