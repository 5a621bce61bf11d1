// A session without keys: it neither signs nor encrypts messages. The phone has it until it agrees on keys with the
// call server. A server that only knows single DES, or that uses TLS, never agrees on keys.
#pragma once

#include <atomic>
#include <string>

#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h235.h"

class PwdSymEncSession : public ICryptoSession {
public:
    PwdSymEncSession();                               // for TLS; its password is the setting H235PSWD
    explicit PwdSymEncSession(std::string password);  // for a phone that registers without an extension
    PwdSymEncSession(std::string extension, std::string password);

    // How the password becomes the DES key, as the call server has chosen. NEW until then.
    void setTokenMode(DesKeyMode mode) { m_tokenMode = mode; }
    DesKeyMode tokenMode() const { return m_tokenMode; }

    // With single DES: encrypts the call server's challenge with the password, as proof of it. Empty when that fails,
    // as it always does in FIPS mode.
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
