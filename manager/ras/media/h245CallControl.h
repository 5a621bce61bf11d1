// Negotiates the audio of calls by H.245 fast start: the phone offers channels in its call signalling, the server
// chooses, and "tAudio" is notified of the choice. Thread-safe and non-blocking.
#pragma once

#include <memory>

#include "manager/ras/media/fastStartResult.h"
#include "platform/h323/asn1/values.h"
#include "platform/network/socketAddress.h"

class ICryptoSession;

struct H245CallControl {
    using Channels = std::vector<asn1::OctetString>;  // encoded, as in h225::FastStart

    // For a Setup message: picks a local RTP port, and returns offers to receive audio at `ownAddress` and this port.
    // Returns an empty list if the offers cannot be encoded.
    static Channels prepareFastStart(const SocketAddress& ownAddress);
    // Returns a pair of channels without audio, to send to the server after FastStartResult::unsupportedCodec.
    static Channels nullChannels();

    // Handles the channels that the server has chosen in a Connect or Facility message: starts or ends the audio. If
    // the phone cannot accept them, the audio stays unchanged. overTls: the message was received through TLS, so keys
    // in it without an IV are not encrypted.
    static FastStartResult processFastStart(const Channels& channels, bool overTls);
    // Sets the session of the current registration, which decrypts media keys. With nullptr, encrypted audio is
    // refused.
    static void setCryptoSession(std::shared_ptr<ICryptoSession> session);

    // Ends audio and ringing, and switches off speaker and headset. A lifted handset or HEADSYS can keep one on. Only
    // for SignallingLink::endMedia(), which also removes the calls.
    static void endCallInProgress();
};
