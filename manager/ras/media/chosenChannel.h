// Parses a logical channel that the call server has chosen from the phone's offers.
#pragma once

#include "manager/audio/audio/mediaMessages.h"
#include "manager/ras/media/fastStartResult.h"
#include "manager/ras/media/mediaKeys.h"

struct ChosenChannel {
    FastStartResult result = FastStartResult::malformed;  // the other fields are only valid if this is `accepted`
    MediaKey key;                                         // how the packets of this channel are encrypted, if at all

    // --- Only from readReceivingChannel() ---
    RtpDestination farEnd;  // where the phone sends its audio
    ChosenCodec codec;      // for both directions

    // --- Only from readSendingChannel() ---
    std::optional<uint8_t> dscp;  // for the phone's packets; std::nullopt if the server sends no valid value
};

// For a channel without reverse parameters, in which the phone sends audio.
ChosenChannel readSendingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
// For a channel with reverse parameters, in which the phone receives audio.
ChosenChannel readReceivingChannel(const h245::OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping);
