// The H.245 logical channels that start and stop a phone's media stream. The phone proposes some in its Setup message
// (fast start), and the server selects a pair of them.
#pragma once

#include "tools/callserver/mediaPath.h"
#include "tools/callserver/security.h"

// Encrypts the media keys that are sent to the phone, with the session or the password. Over TLS neither is needed.
struct KeyWrapping {
    const KeySession* session = nullptr;
    std::optional<std::string> password;
};

class PhoneOffers {
public:
    PhoneOffers() = default;
    explicit PhoneOffers(const h225::FastStart& offers);

    // The phone's RTP address, or std::nullopt if it has not proposed a channel for receiving.
    const std::optional<SocketAddress>& rtpAddress() const { return m_rtpAddress; }

    // Returns the pair of channels that starts the media stream on this path, or stops it if `path` is std::nullopt.
    h225::FastStart channelsFor(const std::optional<MediaPath>& path, const KeyWrapping& wrapping) const;

private:
    h245::DataType dataTypeOf(const MediaPath& path) const;

    std::optional<SocketAddress> m_rtpAddress;
    std::map<MediaProtection, h245::EncryptionAuthenticationAndIntegrity> m_protections;
};
