// A session without keys, which neither signs nor encrypts messages. The phone uses it until a key exchange with the
// call server, and permanently if the server supports only single DES or uses TLS.
#pragma once

#include <atomic>
#include <string>

#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h235.h"

class PwdSymEncSession : public ICryptoSession {
public:
    PwdSymEncSession();                               // for TLS; the password is the setting H235PSWD
    explicit PwdSymEncSession(std::string password);  // for a phone that registers without an extension
    PwdSymEncSession(std::string extension, std::string password);

    // How to derive the DES key from the password, as chosen by the call server. NEW by default.
    void setTokenMode(DesKeyMode mode) { m_tokenMode = mode; }
    DesKeyMode tokenMode() const { return m_tokenMode; }

    // With single DES: encrypts the call server's challenge with the password, to prove that the phone knows it.
    // Returns an empty token on failure, and always in FIPS mode.
    std::vector<uint8_t> encryptToken(const h235::ClearToken& challenge) const;

    Type sessionType() const override { return PWD_SYM_ENC; }
    bool rekey(const SessionMaterial&) override { return true; }
    std::shared_ptr<const ICVProcessor> icvProcessor() const override { return nullptr; }
    std::shared_ptr<const AESEncrypter> encrypter() const override { return nullptr; }
    bool hasSessionId(std::span<const uint8_t>) const override { return true; }
    void setSessionId(std::span<const uint8_t>) override {}

private:
    std::atomic<DesKeyMode> m_tokenMode{DesKeyMode::NEW};
};
