// A session whose keys come from a Diffie-Hellman exchange that the user's password protects. The phone can resume it
// after a restart, if saveSession() has put its master key and its id into the settings.
#pragma once

#include "manager/ras/h235/cryptoKey.h"
#include "manager/ras/h235/cryptoSession.h"
#include "manager/ras/h235/sharedSecret.h"
#include "platform/tasks/mutex.h"

class EKECryptoSession : public ICryptoSession {
public:
    // Null when its keys cannot be made: the key exchange must end.
    static std::shared_ptr<EKECryptoSession> create(std::string extension, std::string password,
                                                    const SharedSecret& secret, const SessionMaterial& material,
                                                    std::span<const uint8_t> sessionId);

    // Resumes a saved session. It has no keys until rekey() is called, and refuses to sign or encrypt anything.
    EKECryptoSession(std::string extension, std::string password, const CryptoKey& masterKey,
                     std::span<const uint8_t> sessionId);

    Type sessionType() const override { return DH_EKE; }
    bool rekey(const SessionMaterial& material) override;
    std::shared_ptr<const ICVProcessor> icvProcessor() const override;
    std::shared_ptr<const AESEncrypter> encrypter() const override;
    std::vector<uint8_t> sessionId() const override;
    bool hasSessionId(std::span<const uint8_t> id) const override;
    void setSessionId(std::span<const uint8_t> id) override;

    bool saveSession() const;  // false when a setting refuses its value, such as an id of more than 9 bytes

private:
    const CryptoKey m_masterKey;
    mutable Mutex m_mutex;  // for all below
    std::vector<uint8_t> m_sessionId;
    std::shared_ptr<const ICVProcessor> m_icvProcessor = std::make_shared<ICVProcessor>(CryptoKey());
    std::shared_ptr<const AESEncrypter> m_encrypter = std::make_shared<AESEncrypter>(CryptoKey());
};
