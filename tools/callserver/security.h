// Authenticates the phones' users, and signs and encrypts messages.
#pragma once

#include <functional>
#include <memory>

#include "manager/ras/h235/aesEncrypter.h"
#include "manager/ras/h235/dhLocalKey.h"
#include "manager/ras/h235/icvProcessor.h"
#include "platform/h323/messages/h225.h"
#include "tools/callserver/words.h"

using Tokens = std::optional<std::vector<h235::ClearToken>>;  // the type of the tokens in a message

// --- Challenge and response: the phone encrypts the challenge with the password ---
h235::ClearToken newChallenge();
bool answersChallenge(const h225::RegistrationRequest& request, const h235::ClearToken& challenge,
                      const std::string& password);

// --- TLS: the phone sends the password itself ---
bool carriesPassword(const h225::RegistrationRequest& request, const std::string& password);

// --- Diffie-Hellman key exchange, encrypted with the password ---
class KeySession {
public:
    // By session id, so that phones can resume their sessions.
    using MasterKeys = std::vector<std::pair<Octets, CryptoKey>>;

    // Creates a session and adds its master key to `known`, or resumes a known session. `answer` is set to the token
    // for the server's confirmation. Returns nullptr if the phone's token is malformed or refers to an unknown session.
    // Does not detect a wrong password, which gives the phone and the server different keys.
    static std::shared_ptr<KeySession> agree(const h235::ClearToken& offer, const std::string& password,
                                             MasterKeys& known, h235::ClearToken& answer);

    // For agree() only; public for std::make_shared.
    KeySession(Octets id, const CryptoKey& masterKey, const SessionMaterial& material);

    h235::ClearToken token() const;    // has a placeholder for the signature
    void sign(Octets& encoded) const;  // replaces the placeholder in an encoded message that contains token()
    // Verifies the signature of a message. `token` is the one that the message contains.
    bool isAuthentic(const Octets& encoded, const h235::ClearToken& token) const;

    Octets encrypt(Octets& data) const;  // in place; returns the initialisation vector, which the phone needs
    // Decrypts in place. Returns false if `iv` has the wrong length. Does not verify the data.
    bool decrypt(Octets& data, const Octets& iv) const { return m_cipher.decryptWithIV(data, iv); }

private:
    const Octets m_id;
    const ICVProcessor m_checker;
    const AESEncrypter m_cipher;
};
