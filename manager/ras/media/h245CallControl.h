// The media of the signalling channel, by H.245 fast start: offers channels, and tells "tAudio" which were chosen.
// Any task may call; none of them waits.
#pragma once

#include <memory>

#include "manager/ras/media/fastStartResult.h"
#include "platform/h323/asn1/values.h"
#include "platform/network/socketAddress.h"

class ICryptoSession;

struct H245CallControl {
    using Channels = std::vector<asn1::OctetString>;  // encoded, as h225::FastStart holds them

    // For a Setup: picks the local RTP port, and offers to receive at this address. Empty on failure.
    static Channels prepareFastStart(const SocketAddress& ownAddress);
    static Channels nullChannels();  // the answer to FastStartResult::unsupportedCodec

    // Those of a Connect or a Facility. Over TLS the media keys come in the clear.
    static FastStartResult processFastStart(const Channels& channels, bool overTls);
    static void setCryptoSession(std::shared_ptr<ICryptoSession> session);

    static void endCallInProgress();  // stops the stream and the ring, and switches the speaker off
};
