// The logical channels that the phone offers for speech, as H.245 encodes them.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "platform/h323/messages/h245.h"
#include "platform/network/socketAddress.h"

// In H.245 a capability has numbered parameters. These numbers are for the SRTP suite, and for the length of G.726
// packets.
constexpr uint8_t SRTP_CAPABILITY_PARAMETER = 1, G726_SAMPLES_PARAMETER = 1;

// Three pairs of channels for each codec: with SRTP, with AES alone, and unencrypted. A pair has one channel to send,
// and one to receive at `rtpAddress`.
std::vector<asn1::OctetString> offerChannels(const SocketAddress& rtpAddress);
std::vector<asn1::OctetString> offerNullChannels();  // one pair that means "no speech": it refuses an unknown codec
