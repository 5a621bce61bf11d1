// Parameters and keys of SRTP (H.235.8), in the messages that open logical channels. The phone reads only the first of
// several cipher suites or keys.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/h323/asn1/values.h"

namespace srtp {

// The phone ignores kdr and windowSizeHint, and also SrtpCryptoInfo::allowMKI.
struct SrtpSessionParameters {
    std::optional<std::uint8_t> kdr;
    std::optional<bool> unencryptedSrtp;
    std::optional<bool> unencryptedSrtcp;
    std::optional<bool> unauthenticatedSrtp;
    std::optional<std::uint16_t> windowSizeHint;
};

struct SrtpCryptoInfo {
    std::optional<asn1::ObjectIdentifier> cryptoSuite;
    std::optional<SrtpSessionParameters> sessionParams;
    std::optional<bool> allowMKI;
};
using SrtpCryptoCapability = std::vector<SrtpCryptoInfo>;

struct SrtpKeyParameters {
    asn1::OctetString masterKey;
    asn1::OctetString masterSalt;
};
using SrtpKeys = std::vector<SrtpKeyParameters>;

}  // namespace srtp
