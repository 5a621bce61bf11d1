#include "manager/ras/transport/rasSecurity.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/product/modelType.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/h235/ekeCryptoSession.h"
#include "manager/ras/h235/ekeKey.h"
#include "manager/ras/h235/pwdSymEncSession.h"
#include "manager/ras/transport/integrityToken.h"
#include "manager/ras/transport/signallingProtocol.h"
#include "platform/h323/identifiers.h"

namespace {

using Mechanism = h235::AuthenticationMechanism;

constexpr size_t ELEMENTS_IN_RESPONSE = 3;

std::vector<Mechanism> offeredMechanisms() {
    const SignallingProtocol protocol = signallingProtocol();
    std::vector<Mechanism> offered;
    if (protocol == SignallingProtocol::ANY)
        offered.emplace_back(Mechanism::pwdSymEnc);
    if (protocol != SignallingProtocol::TLS_ONLY)
        offered.emplace_back(identifiers::integrityToken);
    const bool canTls = setting<eDATA_MCREGMODE>() && !setting<eDATA_VPNACTIVE>() && eModelType != MODELTYPE_NOTSET;
    if (protocol == SignallingProtocol::TLS_ONLY || canTls)
        offered.emplace_back(Mechanism::tls);
    return offered;
}

bool isKeyExchange(const std::optional<Mechanism>& mode) {
    return mode && std::holds_alternative<asn1::ObjectIdentifier>(*mode);
}

bool wasOffered(const Mechanism& mode) {
    return std::ranges::any_of(offeredMechanisms(), [&](const Mechanism& offered) {
        return asn1::alternativeOf(offered) == asn1::alternativeOf(mode);
    });
}

bool fitsMechanism(const asn1::ObjectIdentifier& algorithm, const std::optional<Mechanism>& mode) {
    constexpr bool NEEDS_KEY_EXCHANGE[] = {false, false, true, true, true, true, false, false, true};
    const auto& known = identifiers::endpointAlgorithms;
    static_assert(std::size(NEEDS_KEY_EXCHANGE) == std::size(identifiers::endpointAlgorithms));
    const auto found = std::ranges::find(known, algorithm);
    return found != known.end() && (!NEEDS_KEY_EXCHANGE[found - known.begin()] || isKeyExchange(mode));
}

// Unpacks octets from the settings, which store four of them per number in big-endian order.
std::vector<uint8_t> savedOctets(const SettingArray& numbers, size_t count) {
    std::vector<uint8_t> octets(count);
    for (size_t i = 0; i < count; i++)
        octets[i] = static_cast<uint32_t>(numbers[i / 4]) >> (24 - 8 * (i % 4));
    return octets;
}

RasSecurity::Session readSavedSession(const ClientInfo& client) {
    const int idLength = setting<eDATA_NVOLDSIDLEN>();
    if (idLength <= 0)
        return nullptr;
    return std::make_shared<EKECryptoSession>(client.extension, client.password,
                                              CryptoKey(savedOctets(setting<eDATA_NVOLDMK>(), CryptoKey::MAX_LENGTH)),
                                              savedOctets(setting<eDATA_NVOLDSID>(), idLength));
}

h235::ClearToken resumingToken(const DHLocalKey& key, const ICryptoSession& session) {
    return {.tokenOID = identifiers::integrityToken,
            .profileInfo = {{profileElement(TokenElement::NONCE, key.copyLow4()),
                             profileElement(TokenElement::SESSION_ID, session.sessionId())}}};
}

h235::ClearToken openingToken(const DHLocalKey& key, const EKEKey& halfKey) {
    return {.tokenOID = identifiers::integrityToken,
            .dhkey = h235::DHset{.halfkey = asn1::BitString(halfKey.getKey())},
            .profileInfo = {{profileElement(TokenElement::NONCE, key.copyLow4()),
                             profileElement(TokenElement::IV, halfKey.getIV())}}};
}

}  // namespace

bool RasSecurity::requiresAuthentication(const ClientInfo& client) {
    return client.isNamed() && signallingProtocol() != SignallingProtocol::ANY;
}

bool RasSecurity::shouldAwaitSignedConfirmation(const ClientInfo& client, const h225::GatekeeperConfirm& confirm) {
    return requiresAuthentication(client) && signallingProtocol() != SignallingProtocol::TLS_ONLY && !confirm.tokens &&
           confirm.authenticationMode == Mechanism::tls;
}

bool RasSecurity::offer(const ClientInfo& client, h225::GatekeeperRequest& request) {
    m_localKey.reset();
    if (!client.isNamed()) {
        RenewSession(std::make_shared<PwdSymEncSession>(client.password));
        return true;
    }
    request.authenticationCapability = offeredMechanisms();
    request.algorithmOIDs = {identifiers::desEcb, identifiers::des56New};
    m_localKey = DHLocalKey::generate();
    if (!m_localKey)
        return false;

    if (Session saved = readSavedSession(client))
        RenewSession(std::move(saved));
    if (isEkeSession() && m_session->belongsTo(client.extension, client.password)) {
        request.tokens = {resumingToken(*m_localKey, *m_session)};
        return true;
    }
    RenewSession(std::make_shared<PwdSymEncSession>(client.extension, client.password));
    const std::optional<EKEKey> halfKey = EKEKey::encrypt(*m_localKey, client.password);
    if (halfKey)
        request.tokens = {openingToken(*m_localKey, *halfKey)};
    return halfKey.has_value();
}

RasSecurity::Verdict RasSecurity::agree(const ClientInfo& client, const h225::GatekeeperConfirm& confirm,
                                        std::span<const uint8_t> octets) {
    static RateLimitedLog log;  // anyone can send such messages, and the phone continues to wait
    const std::optional<Mechanism>& mode = confirm.authenticationMode;
    if (mode && !wasOffered(*mode)) {
        log.warn("GCF discarded: bad authentication mode, %d", asn1::alternativeOf(*mode));
        return Verdict::UNUSABLE;
    }
    if (confirm.algorithmOID && !fitsMechanism(*confirm.algorithmOID, mode)) {
        log.warn("ERROR: RAS : processGCF: Server's authentication algorithm is not supported");
        return Verdict::UNUSABLE;
    }
    m_challenge.reset();
    m_tls = !confirm.tokens && mode && *mode == Mechanism::tls;
    if (m_tls) {
        resetSavedSession();
        if (isEkeSession())
            RenewSession(std::make_shared<PwdSymEncSession>());
        return Verdict::AGREED_ON_TLS;
    }
    if (!confirm.tokens && !requiresAuthentication(client)) {
        if (isEkeSession())  // the server has not resumed it, so there are no keys to sign the registration request
            RenewSession(std::make_shared<PwdSymEncSession>(client.extension, client.password));
        return Verdict::AGREED;
    }
    if (!confirm.tokens) {
        log.warn("GCF discarded: the server wants neither keys nor TLS");
        return Verdict::UNUSABLE;
    }

    if (confirm.tokens->size() != 1) {
        log.warn("ERROR: RAS : Unexpected number of challenge tokens (=%zu) in GCF", confirm.tokens->size());
        return Verdict::UNUSABLE;
    }
    if (isKeyExchange(mode))
        return ValidateGCF(client, confirm.tokens->front(), octets);
    if (mode && *mode == Mechanism::pwdSymEnc)
        return handleChallenge(client, confirm);
    log.warn("ERROR: RAS : Unsupported authentication mode %d", mode ? asn1::alternativeOf(*mode) : 0);
    return Verdict::UNUSABLE;
}

RasSecurity::Verdict RasSecurity::handleChallenge(const ClientInfo& client, const h225::GatekeeperConfirm& confirm) {
    auto session = std::make_shared<PwdSymEncSession>(client.extension, client.password);
    session->setTokenMode(confirm.algorithmOID == identifiers::desEcb ? DesKeyMode::OLD : DesKeyMode::NEW);
    RenewSession(std::move(session));
    m_challenge = confirm.tokens->front();
    return Verdict::AGREED;
}

RasSecurity::Verdict RasSecurity::ValidateGCF(const ClientInfo& client, const h235::ClearToken& token,
                                              std::span<const uint8_t> octets) {
    const std::span<const uint8_t> icv = elementOf(token, TokenElement::ICV);
    const std::span<const uint8_t> id = elementOf(token, TokenElement::SESSION_ID);
    const bool wellFormed = isIntegrityToken(token) && !id.empty() && icv.size() == IntegrityCheckValue().size() &&
                            elementOf(token, TokenElement::NONCE).size() == DHLocalKey::Nonce().size() &&
                            token.profileInfo->size() == ELEMENTS_IN_RESPONSE;
    const Session session = wellFormed ? sessionFrom(client, token) : nullptr;
    static RateLimitedLog log;
    if (!session) {
        log.warn("ERROR: RAS : ValidateGCF: Validation failed");
        return Verdict::UNUSABLE;
    }
    if (session->icvProcessor()->AuthenticateICV(octets, icv) != ICVProcessor::SUCCESS) {
        log.warn("ERROR: RAS : Unable to authenticate GCF. Retry registration");
        return Verdict::WRONG_KEYS;
    }
    session->setSessionId(id);
    if (session != m_session)
        RenewSession(session);
    return Verdict::AGREED;
}

RasSecurity::Session RasSecurity::sessionFrom(const ClientInfo& client, const h235::ClearToken& token) const {
    const auto material = m_localKey ? m_localKey->materialWith(elementOf(token, TokenElement::NONCE)) : std::nullopt;
    if (!material)
        return nullptr;
    if (!token.dhkey)
        return isEkeSession() && m_session->rekey(*material) ? m_session : nullptr;

    const std::optional<DHRemoteKey> remote = DHRemoteKey::fromHalfKey(token.dhkey->halfkey.octets);
    const std::optional<SharedSecret> secret = remote ? SharedSecret::compute(*m_localKey, *remote) : std::nullopt;
    return secret ? EKECryptoSession::create(client.extension, client.password, *secret, *material,
                                             elementOf(token, TokenElement::SESSION_ID))
                  : nullptr;
}

void RasSecurity::addAuthentication(const ClientInfo& client, h225::RegistrationRequest& request) const {
    if (m_tls) {
        h235::ClearToken token{.tokenOID = identifiers::noToken};
        if (!client.password.empty())  // a token cannot contain an empty one
            token.password.emplace(client.password.begin(), client.password.end());
        request.tokens = {std::move(token)};
        return;
    }
    const auto* session = dynamic_cast<const PwdSymEncSession*>(m_session.get());
    if (!session || !m_challenge)
        return;
    const bool isNew = session->tokenMode() == DesKeyMode::NEW;
    request.cryptoTokens = {h235::Encrypted{.algorithmOID = isNew ? identifiers::des56New : identifiers::desEcb,
                                            .encryptedData = session->encryptToken(*m_challenge)}};
}

bool RasSecurity::isEkeSession() const {
    return m_session && m_session->sessionType() == ICryptoSession::DH_EKE;
}

void RasSecurity::RenewSession(Session session) {
    m_session = std::move(session);
    m_onNewSession(m_session);
}

void RasSecurity::saveSession() const {
    if (const auto* session = dynamic_cast<const EKECryptoSession*>(m_session.get()))
        session->saveSession();
}

void RasSecurity::resetSavedSession() {
    for (const DATA_TAG tag : {eDATA_NVOLDSIDLEN, eDATA_NVOLDSID, eDATA_NVOLDMK})
        CDataMgr::getInstance()->reset(tag);
}

void RasSecurity::clearSessions() {
    DeleteSession();
    resetSavedSession();
}
