// The server's half of H.235: how it knows a phone's user, and how it protects what it tells that phone.
#pragma once

#include <functional>
#include <memory>

#include "manager/ras/h235/aesEncrypter.h"
#include "manager/ras/h235/dhLocalKey.h"
#include "manager/ras/h235/icvProcessor.h"
#include "platform/h323/messages/h225.h"
#include "tools/callserver/words.h"

using Tokens = std::optional<std::vector<h235::ClearToken>>;

// --- The password profile ---
h235::ClearToken newChallenge();
bool answersChallenge(const h225::RegistrationRequest& request, const h235::ClearToken& challenge,
                      const std::string& password);

// --- TLS ---
bool carriesPassword(const h225::RegistrationRequest& request, const std::string& password);

// --- The key exchange ---
class KeySession {
public:
    using MasterKeys = std::vector<std::pair<Octets, CryptoKey>>;  // by session id: those that may be resumed

    // A new or resumed session, and the token for the confirm. Null for a damaged token or an unknown session.
    static std::shared_ptr<KeySession> agree(const h235::ClearToken& offer, const std::string& password,
                                             MasterKeys& known, h235::ClearToken& answer);

    KeySession(Octets id, const CryptoKey& masterKey, const SessionMaterial& material);

    h235::ClearToken token() const;  // with a place for the check value
    void stamp(Octets& encoded) const;
    bool isGenuine(const Octets& encoded, const h235::ClearToken& token) const;

    Octets encrypt(Octets& data) const;  // answers the IV
    bool decrypt(Octets& data, const Octets& iv) const { return m_cipher.decryptWithIV(data, iv); }

private:
    const Octets m_id;
    const ICVProcessor m_checker;
    const AESEncrypter m_cipher;
};
