// The logical channels that the phone offers for audio, encoded as in H.245.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "platform/h323/messages/h245.h"
#include "platform/network/socketAddress.h"

// Identifiers of two parameters in H.245 capabilities: the SRTP suite, and the number of samples in a G.726 packet.
constexpr uint8_t SRTP_CAPABILITY_PARAMETER = 1, G726_SAMPLES_PARAMETER = 1;

// Returns three pairs of channels for each codec: with SRTP, with AES alone, and unencrypted. Each pair has a channel
// for sending, and one for receiving at `rtpAddress`.
std::vector<asn1::OctetString> offerChannels(const SocketAddress& rtpAddress);
std::vector<asn1::OctetString> offerNullChannels();  // returns one pair without audio, to refuse an unknown codec
