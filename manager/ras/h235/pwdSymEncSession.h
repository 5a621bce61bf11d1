// A session for call servers that only know single DES: the login token is encrypted with the user's password, and
// everything else goes as it is.
#pragma once

#include <atomic>
#include <string>

#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h235.h"

class PwdSymEncSession : public ICryptoSession {
public:
    PwdSymEncSession();  // for a call server whose connection TLS protects: with the password of H235PSWD
    explicit PwdSymEncSession(std::string password);  // of a phone without an extension
    PwdSymEncSession(std::string extension, std::string password);

    void setTokenMode(DesKeyMode mode) { m_tokenMode = mode; }  // as the call server chose; NEW until then
    DesKeyMode tokenMode() const { return m_tokenMode; }

    // The call server's challenge, encoded and encrypted; empty when that is refused.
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
