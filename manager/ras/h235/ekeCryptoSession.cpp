#include "manager/ras/h235/ekeCryptoSession.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "manager/data/setting.h"
#include "manager/ras/h235/h235Prf.h"
#include "platform/console/console.h"

namespace {
constexpr size_t AUTHENTICATION_KEY_LENGTH = 20;
constexpr size_t ENCRYPTION_KEY_LENGTH = 16;

// Packs bytes for the settings, which store four of them per number in big-endian order.
SettingArray packed(std::span<const uint8_t> bytes) {
    SettingArray numbers{};
    for (size_t i = 0; i < std::min(bytes.size(), 4 * numbers.size()); ++i)
        numbers[i / 4] |= static_cast<int32_t>(uint32_t{bytes[i]} << (24 - 8 * (i % 4)));
    return numbers;
}
}  // namespace

std::shared_ptr<EKECryptoSession> EKECryptoSession::create(std::string extension, std::string password,
                                                           const SharedSecret& secret, const SessionMaterial& material,
                                                           std::span<const uint8_t> sessionId) {
    auto session = std::make_shared<EKECryptoSession>(std::move(extension), std::move(password),
                                                      CryptoKey::sha1Of(secret.value()), sessionId);
    return session->rekey(material) ? session : nullptr;
}

EKECryptoSession::EKECryptoSession(std::string extension, std::string password, const CryptoKey& masterKey,
                                   std::span<const uint8_t> sessionId)
    : ICryptoSession(std::move(extension), std::move(password)),
      m_masterKey(masterKey),
      m_sessionId(sessionId.begin(), sessionId.end()) {}

bool EKECryptoSession::rekey(const SessionMaterial& material) {
    const CryptoKey authentication = deriveKey(m_masterKey, "auth_key", material, AUTHENTICATION_KEY_LENGTH);
    const CryptoKey encryption = deriveKey(m_masterKey, "encrypt_key", material, ENCRYPTION_KEY_LENGTH);
    if (authentication.empty() || encryption.empty())
        return false;
    auto icvProcessor = std::make_shared<const ICVProcessor>(authentication);
    auto encrypter = std::make_shared<const AESEncrypter>(encryption);
    std::lock_guard guard(m_mutex);
    m_icvProcessor = std::move(icvProcessor);
    m_encrypter = std::move(encrypter);
    return true;
}

std::shared_ptr<const ICVProcessor> EKECryptoSession::icvProcessor() const {
    std::lock_guard guard(m_mutex);
    return m_icvProcessor;
}

std::shared_ptr<const AESEncrypter> EKECryptoSession::encrypter() const {
    std::lock_guard guard(m_mutex);
    return m_encrypter;
}

std::vector<uint8_t> EKECryptoSession::sessionId() const {
    std::lock_guard guard(m_mutex);
    return m_sessionId;
}

bool EKECryptoSession::hasSessionId(std::span<const uint8_t> id) const {
    std::lock_guard guard(m_mutex);
    return std::equal(id.begin(), id.end(), m_sessionId.begin(), m_sessionId.end());
}

void EKECryptoSession::setSessionId(std::span<const uint8_t> id) {
    std::lock_guard guard(m_mutex);
    if (id.size() == m_sessionId.size())
        std::copy(id.begin(), id.end(), m_sessionId.begin());
}

bool EKECryptoSession::saveSession() const {
    const std::vector<uint8_t> id = sessionId();
    if (!setSetting<eDATA_NVOLDSIDLEN>(static_cast<int32_t>(id.size()))) {
        printLine("\nError in setting eDATA_NVOLDSIDLEN in data manager..");
        return false;
    }
    if (!setSetting<eDATA_NVOLDSID>(packed(id))) {
        printLine("\nError in setting eDATA_NVOLDSID in data manager..");
        return false;
    }
    if (!setSetting<eDATA_NVOLDMK>(packed(m_masterKey.value()))) {
        printLine("\nError in setting eDATA_NVOLDMK in data manager..");
        return false;
    }
    return true;
}
