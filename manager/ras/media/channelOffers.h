// The logical channels that the phone offers.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "platform/h323/messages/h245.h"
#include "platform/network/socketAddress.h"

constexpr uint8_t SRTP_CAPABILITY_PARAMETER = 1, G726_SAMPLES_PARAMETER = 1;

// A pair for sending and receiving for each codec: with SRTP, then with AES alone, then in the clear.
std::vector<asn1::OctetString> offerChannels(const SocketAddress& rtpAddress);
std::vector<asn1::OctetString> offerNullChannels();
