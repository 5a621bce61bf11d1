#include "manager/ras/h235/cryptoSession.h"

#include <openssl/crypto.h>

#include <utility>

ICryptoSession::ICryptoSession(std::string extension, std::string password)
    : m_extension(std::move(extension)), m_password(std::move(password)) {}

ICryptoSession::~ICryptoSession() {
    OPENSSL_cleanse(m_password.data(), m_password.size());
}

bool ICryptoSession::belongsTo(std::string_view extension, std::string_view password) const {
    return extension == m_extension && password == m_password;
}
