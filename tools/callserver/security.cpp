/*
 * Tests a phone's password, or turns it into keys that protect later messages. Two functions
 * compare a registration with what the right password would give. KeySession::agree() takes a
 * master key, either from a new Diffie-Hellman exchange or from the caller's list, and derives
 * session keys from it and both sides' nonces. Signing works on encoded octets, so token() must be
 * in a message before it is encoded and passed to sign().
 */
#include "tools/callserver/security.h"

#include <algorithm>

#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/h235Prf.h"
#include "manager/ras/h235/sharedSecret.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"

namespace {

enum ElementId : uint8_t { HALF_KEY_IV = 1, NONCE = 2, SESSION_ID = 5, CHECK_VALUE = 6 };
constexpr size_t CHALLENGE_OCTETS = 16, SESSION_ID_OCTETS = 9, AUTHENTICATION_KEY = 20, ENCRYPTION_KEY = 16;
// token() puts this pattern into a message and sign() passes the same pattern on to have it
// replaced, so the two must agree.
constexpr IntegrityCheckValue PLACEHOLDER{0xC3, 0x5A, 0x96, 0x0F, 0xE1, 0x78, 0x2D, 0xB4, 0x4B, 0xD2, 0x87, 0x1E};

// An absent list, a missing element and an element of another type all give an empty result, so
// callers need no separate test for presence.
Octets elementOf(const h235::ClearToken& token, ElementId id) {
    for (const h235::ProfileElement& element : token.profileInfo.value_or(std::vector<h235::ProfileElement>{}))
        if (element.elementID == id && element.element && std::holds_alternative<Octets>(*element.element))
            return std::get<Octets>(*element.element);
    return {};
}

h235::ProfileElement element(ElementId id, std::span<const uint8_t> octets) {
    return {.elementID = id, .element = Octets(octets.begin(), octets.end())};
}

// With a wrong password the half key decrypts to a different number, and the phone rejects the server's confirmation.
std::optional<CryptoKey> agreeOnMasterKey(const h235::ClearToken& offer, const std::string& password,
                                          const DHLocalKey& own) {
    Octets halfKey = offer.dhkey->halfkey.octets;
    const AESEncrypter cipher(CryptoKey::sha1Of(Octets(password.begin(), password.end())), AESEncrypter::SERVER);
    if (!cipher.decryptWithIV(halfKey, elementOf(offer, HALF_KEY_IV)))
        return std::nullopt;
    const auto remote = DHRemoteKey::fromHalfKey(halfKey);
    const auto secret = remote ? SharedSecret::compute(own, *remote) : std::nullopt;
    return secret ? std::optional(CryptoKey::sha1Of(secret->value())) : std::nullopt;
}

}  // namespace

h235::ClearToken newChallenge() {
    return {.tokenOID = identifiers::noToken, .challenge = randomOctets(CHALLENGE_OCTETS)};
}

bool answersChallenge(const h225::RegistrationRequest& request, const h235::ClearToken& challenge,
                      const std::string& password) {
    if (!request.cryptoTokens || request.cryptoTokens->size() != 1)
        return false;
    const auto* given = std::get_if<h235::Encrypted>(&request.cryptoTokens->front());
    Octets encoded;
    asn1_encode_pdu(challenge, encoded);
    Octets expected(encoded.size());
    // Encrypts the challenge again and compares the ciphertexts, so the caller must pass the same
    // challenge that the phone received, unchanged.
    return given && CCryptoAgent::_encrypt(encoded, password, DesKeyMode::NEW, expected) > 0 &&
           given->encryptedData == expected;
}

bool carriesPassword(const h225::RegistrationRequest& request, const std::string& password) {
    return request.tokens && request.tokens->size() == 1 &&
           request.tokens->front().password == std::u16string(password.begin(), password.end());
}

std::shared_ptr<KeySession> KeySession::agree(const h235::ClearToken& offer, const std::string& password,
                                              MasterKeys& known, h235::ClearToken& answer) {
    const auto own = DHLocalKey::generate();
    const Octets phoneNonce = elementOf(offer, NONCE);
    // The length is checked before the nonce is copied into the session material, because that
    // copy does not check bounds.
    if (!own || phoneNonce.size() != own->copyLow4().size())
        return nullptr;
    Octets id = elementOf(offer, SESSION_ID);
    // A new master key gets a random id and is stored first, so the lookup below finds it just
    // like a resumed one. Otherwise the id stays the one that the phone offered.
    if (const auto masterKey = offer.dhkey ? agreeOnMasterKey(offer, password, *own) : std::nullopt) {
        id = randomOctets(SESSION_ID_OCTETS);
        known.emplace_back(id, *masterKey);
    }
    const auto found = std::ranges::find(known, id, &MasterKeys::value_type::first);
    if (found == known.end())
        return nullptr;

    SessionMaterial material;
    // The phone's nonce comes first and the server's directly after it. The phone must use the
    // same order, or its derived keys differ.
    std::ranges::copy(own->copyLow4(), std::ranges::copy(phoneNonce, material.begin()).out);
    auto session = std::make_shared<KeySession>(id, found->second, material);
    answer = session->token();
    answer.profileInfo->insert(answer.profileInfo->begin(), element(NONCE, own->copyLow4()));
    if (offer.dhkey)
        answer.dhkey = h235::DHset{.halfkey = asn1::BitString(own->publicValue())};
    return session;
}

// Different labels turn one master key and one pair of nonces into separate keys for signing and
// encryption. A resumed session keeps its master key but gets new keys, since the server's nonce
// comes from a newly generated key pair.
KeySession::KeySession(Octets id, const CryptoKey& masterKey, const SessionMaterial& material)
    : m_id(std::move(id)),
      m_checker(deriveKey(masterKey, "auth_key", material, AUTHENTICATION_KEY)),
      m_cipher(deriveKey(masterKey, "encrypt_key", material, ENCRYPTION_KEY), AESEncrypter::SERVER) {}

h235::ClearToken KeySession::token() const {
    return {.tokenOID = identifiers::integrityToken,
            .profileInfo = {{element(SESSION_ID, m_id), element(CHECK_VALUE, PLACEHOLDER)}}};
}

void KeySession::sign(Octets& encoded) const {
    IntegrityCheckValue value;
    m_checker.GenerateICV(encoded, PLACEHOLDER, value);
}

bool KeySession::isAuthentic(const Octets& encoded, const h235::ClearToken& token) const {
    // The id is compared first, so a message that names another session is refused without
    // computing a check value.
    return elementOf(token, SESSION_ID) == m_id &&
           m_checker.AuthenticateICV(encoded, elementOf(token, CHECK_VALUE)) == ICVProcessor::SUCCESS;
}

Octets KeySession::encrypt(Octets& data) const {
    const AESEncrypter::IV iv = m_cipher.encryptWithTimeIV(data).value();
    return {iv.begin(), iv.end()};
}
