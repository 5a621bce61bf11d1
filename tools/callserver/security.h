// The server's side of security: it checks a phone's user, and signs and encrypts what it sends to that phone.
#pragma once

#include <functional>
#include <memory>

#include "manager/ras/h235/aesEncrypter.h"
#include "manager/ras/h235/dhLocalKey.h"
#include "manager/ras/h235/icvProcessor.h"
#include "platform/h323/messages/h225.h"
#include "tools/callserver/words.h"

using Tokens = std::optional<std::vector<h235::ClearToken>>;  // as a message has them

// --- By password: the phone encrypts a challenge with it ---
h235::ClearToken newChallenge();
bool answersChallenge(const h225::RegistrationRequest& request, const h235::ClearToken& challenge,
                      const std::string& password);

// --- By TLS: the phone sends the password as it is ---
bool carriesPassword(const h225::RegistrationRequest& request, const std::string& password);

// --- The key exchange ---
class KeySession {
public:
    using MasterKeys = std::vector<std::pair<Octets, CryptoKey>>;  // by the id of the session; a phone may resume these

    // Makes a new session, whose keys it adds to `known`, or resumes one. Fills in the token for the server's
    // confirmation. Null when the phone's token is damaged, or names an unknown session. A wrong password is not
    // noticed here: the phone and the server then have different keys.
    static std::shared_ptr<KeySession> agree(const h235::ClearToken& offer, const std::string& password,
                                             MasterKeys& known, h235::ClearToken& answer);

    // Only agree() calls it.
    KeySession(Octets id, const CryptoKey& masterKey, const SessionMaterial& material);

    h235::ClearToken token() const;    // with a placeholder for the signature
    void sign(Octets& encoded) const;  // writes the signature into an encoded message that holds token()
    // Whether a message comes from this session's phone. `token` is the one that the message holds.
    bool isAuthentic(const Octets& encoded, const h235::ClearToken& token) const;

    Octets encrypt(Octets& data) const;  // in place; returns the initialisation vector, which must be sent along
    // In place. False when `iv` has a wrong length; damaged data are not noticed.
    bool decrypt(Octets& data, const Octets& iv) const { return m_cipher.decryptWithIV(data, iv); }

private:
    const Octets m_id;
    const ICVProcessor m_checker;
    const AESEncrypter m_cipher;
};
