#include "manager/ras/h235/pwdSymEncSession.h"

#include <utility>

#include "manager/data/setting.h"
#include "platform/h323/asn1/pdu.h"

namespace {
constexpr size_t MAX_TOKEN_LENGTH = 256;
}

PwdSymEncSession::PwdSymEncSession() : PwdSymEncSession(setting<eDATA_H235PSWD>()) {}

PwdSymEncSession::PwdSymEncSession(std::string password) : PwdSymEncSession("", std::move(password)) {}

PwdSymEncSession::PwdSymEncSession(std::string extension, std::string password)
    : ICryptoSession(std::move(extension), std::move(password)) {}

std::vector<uint8_t> PwdSymEncSession::encryptToken(const h235::ClearToken& challenge) const {
    std::vector<uint8_t> encoded;
    if (asn1_encode_pdu(challenge, encoded) != stackSuccess)
        return {};
    std::vector<uint8_t> token(MAX_TOKEN_LENGTH);
    token.resize(CCryptoAgent::_encrypt(encoded, password(), m_tokenMode, token));
    return token;
}
