// The H.245 channels that start and stop a phone's speech. The phone offers some, and the server chooses a pair of
// them.
#pragma once

#include "tools/callserver/mediaPath.h"
#include "tools/callserver/security.h"

// What encrypts the speech's key on its way to the phone: the session or the password. With TLS both may be missing.
struct KeyWrapping {
    const KeySession* session = nullptr;
    std::optional<std::string> password;
};

class PhoneOffers {
public:
    PhoneOffers() = default;
    explicit PhoneOffers(const h225::FastStart& offers);

    // Where the phone receives speech. None: it has offered no channel for it.
    const std::optional<SocketAddress>& rtpAddress() const { return m_rtpAddress; }

    // The pair of channels that starts the speech on this path. Without a path: the pair that stops the speech.
    h225::FastStart channelsFor(const std::optional<MediaPath>& path, const KeyWrapping& wrapping) const;

private:
    h245::DataType dataTypeOf(const MediaPath& path) const;

    std::optional<SocketAddress> m_rtpAddress;
    std::map<MediaProtection, h245::EncryptionAuthenticationAndIntegrity> m_protections;
};
