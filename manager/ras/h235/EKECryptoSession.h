// A session whose keys come from a Diffie-Hellman exchange that the user's password protects. It outlives a restart:
// its master key and id are kept in the settings.
#pragma once

#include "manager/ras/h235/CryptoKey.h"
#include "manager/ras/h235/DHLocalKey.h"
#include "manager/ras/h235/ICryptoSession.h"
#include "platform/mutex.h"

class EKECryptoSession : public ICryptoSession {
public:
    // A new session. Null when its keys cannot be derived: the exchange ends.
    static std::shared_ptr<EKECryptoSession> create(const DHLocalKey::Secret& sharedSecret,
                                                    std::span<const uint8_t> material,
                                                    std::span<const uint8_t> sessionId);

    // A session from before; it has no keys until rekey.
    EKECryptoSession(const CryptoKey& masterKey, std::span<const uint8_t> sessionId);

    Type sessionType() const override { return DH_EKE; }
    bool rekey(std::span<const uint8_t> material) override;
    std::shared_ptr<const ICVProcessor> icvProcessor() const override;
    std::shared_ptr<const AESEncrypter> encrypter() const override;
    std::vector<uint8_t> sessionId() const override;
    bool hasSessionId(std::span<const uint8_t> id) const override;
    void setSessionId(std::span<const uint8_t> id) override;

    bool saveSession() const;  // false when a setting refuses its value

private:
    const CryptoKey m_masterKey;
    mutable Mutex m_mutex;  // for all below
    std::vector<uint8_t> m_sessionId;
    std::shared_ptr<const ICVProcessor> m_icvProcessor;
    std::shared_ptr<const AESEncrypter> m_encrypter;
};
