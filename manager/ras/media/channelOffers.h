// The logical channels that the phone offers for speech, as H.245 encodes them.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "platform/h323/messages/h245.h"
#include "platform/network/socketAddress.h"

// The numbers of two parameters in H.245 capabilities: the SRTP suite, and the samples in a packet of G.726.
constexpr uint8_t SRTP_CAPABILITY_PARAMETER = 1, G726_SAMPLES_PARAMETER = 1;

// Three pairs of channels for each codec: with SRTP, with AES alone, and unencrypted. A pair has one channel to send,
// and one to receive at `rtpAddress`.
std::vector<asn1::OctetString> offerChannels(const SocketAddress& rtpAddress);
std::vector<asn1::OctetString> offerNullChannels();  // one pair for "no speech", to refuse an unknown codec
