// The pair of H.245 channels that starts or stops a phone's audio, and what the phone has offered.
#pragma once

#include "tools/callserver/mediaPath.h"
#include "tools/callserver/security.h"

// What keeps a media key from others on its way to the phone: one of these, or neither inside TLS.
struct KeyWrapping {
    const KeySession* session = nullptr;
    std::optional<std::string> password;
};

class PhoneOffers {
public:
    PhoneOffers() = default;
    explicit PhoneOffers(const h225::FastStart& offers);

    const std::optional<SocketAddress>& rtpAddress() const { return m_rtpAddress; }

    // Without a path: the pair that stops the stream.
    h225::FastStart channelsFor(const std::optional<MediaPath>& path, const KeyWrapping& wrapping) const;

private:
    h245::DataType dataTypeOf(const MediaPath& path) const;

    std::optional<SocketAddress> m_rtpAddress;
    std::map<MediaProtection, h245::EncryptionAuthenticationAndIntegrity> m_protections;
};
