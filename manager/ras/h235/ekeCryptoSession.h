// A session with keys from an encrypted key exchange (EKE): Diffie-Hellman, protected by the user's password. The phone
// can resume it after a restart if saveSession() has stored its master key and id in the settings.
#pragma once

#include "manager/ras/h235/cryptoKey.h"
#include "manager/ras/h235/cryptoSession.h"
#include "manager/ras/h235/sharedSecret.h"
#include "platform/tasks/mutex.h"

class EKECryptoSession : public ICryptoSession {
public:
    // Returns nullptr if the keys cannot be derived.
    static std::shared_ptr<EKECryptoSession> create(std::string extension, std::string password,
                                                    const SharedSecret& secret, const SessionMaterial& material,
                                                    std::span<const uint8_t> sessionId);

    // Resumes a saved session. It has no keys until rekey() is called, so signing and encryption fail until then.
    EKECryptoSession(std::string extension, std::string password, const CryptoKey& masterKey,
                     std::span<const uint8_t> sessionId);

    Type sessionType() const override { return DH_EKE; }
    bool rekey(const SessionMaterial& material) override;
    std::shared_ptr<const ICVProcessor> icvProcessor() const override;
    std::shared_ptr<const AESEncrypter> encrypter() const override;
    std::vector<uint8_t> sessionId() const override;
    bool hasSessionId(std::span<const uint8_t> id) const override;
    void setSessionId(std::span<const uint8_t> id) override;

    bool saveSession() const;  // returns false if a setting rejects its value, such as an id of more than 9 bytes

private:
    const CryptoKey m_masterKey;
    mutable Mutex m_mutex;  // guards the members below
    std::vector<uint8_t> m_sessionId;
    std::shared_ptr<const ICVProcessor> m_icvProcessor = std::make_shared<ICVProcessor>(CryptoKey());
    std::shared_ptr<const AESEncrypter> m_encrypter = std::make_shared<AESEncrypter>(CryptoKey());
};
