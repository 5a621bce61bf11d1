// The speech of calls, by H.245 fast start: the phone offers channels within its call signalling, the server chooses,
// and "tAudio" is told what it has chosen. Any task may call, and nothing here waits.
#pragma once

#include <memory>

#include "manager/ras/media/fastStartResult.h"
#include "platform/h323/asn1/values.h"
#include "platform/network/socketAddress.h"

class ICryptoSession;

struct H245CallControl {
    using Channels = std::vector<asn1::OctetString>;  // encoded, as in h225::FastStart

    // For a Setup message: picks a local RTP port, and offers to receive speech at `ownAddress` and this port. Empty:
    // the offers cannot be encoded.
    static Channels prepareFastStart(const SocketAddress& ownAddress);
    // A pair of channels without speech: the phone's answer to the server when processFastStart() gives
    // FastStartResult::unsupportedCodec.
    static Channels nullChannels();

    // Takes the channels that the server has chosen, from a Connect or Facility message, and starts or ends the speech.
    // If it cannot accept them, the speech stays as it is.
    // overTls: the message came through TLS, so keys in it that have no IV are not encrypted.
    static FastStartResult processFastStart(const Channels& channels, bool overTls);
    // The session of the present registration, for the keys of encrypted speech. Null: such speech is refused.
    static void setCryptoSession(std::shared_ptr<ICryptoSession> session);

    // Ends speech and ringing, and switches off speaker and headset. A lifted handset or HEADSYS can keep one on. Only
    // for SignallingLink::endMedia(), which also removes the calls.
    static void endCallInProgress();
};
