/*
 * Unpacks the key for one direction of the audio: decodes the H235Key, decrypts its content where
 * necessary, checks the length and copies the octets into the crypto parameters. The alternative
 * in the H235Key selects the route: V3KeySyncMaterial holds SRTP keys or a bare session key, and
 * Encrypted holds an encoded KeySyncMaterial. Decryption overwrites the decoded copy, so the
 * message of the caller stays unchanged.
 */
#include "manager/ras/media/mediaKeys.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/cryptoSession.h"
#include "platform/console/console.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/h235.h"
#include "platform/h323/messages/srtp.h"

using asn1::ObjectIdentifier;
using asn1::OctetString;

namespace {

constexpr size_t MIN_KEY_LENGTH = 8;

// Returns false so that a failed step can be logged and passed on in one expression, as in `step()
// || refuse(reason)`.
bool refuse(const char* reason) {
    printLine("ERROR: processEncryptionSync: %s", reason);
    return false;
}

// The algorithm selects how the DES key is made from the password: OLD for desEcb, NEW for
// mediaKeyEncrypted. Others are refused before `data` is touched.
bool decryptWithPassword(OctetString& data, const ObjectIdentifier& algorithm, const std::string& password) {
    if (algorithm != identifiers::desEcb && algorithm != identifiers::mediaKeyEncrypted)
        return refuse("unknown algorithm.");
    const DesKeyMode mode = algorithm == identifiers::desEcb ? DesKeyMode::OLD : DesKeyMode::NEW;
    return CCryptoAgent::_decrypt(data, password, mode) || refuse("the key cannot be decrypted.");
}

bool storeKey(const OctetString& key, MediaCryptoParams& crypto) {
    // The upper limit keeps the copy within the array. A shorter key fills only the beginning, so
    // readers must go by keyLength. For example, 7 octets are refused, and 8 are stored with a
    // keyLength of 8.
    if (key.size() < MIN_KEY_LENGTH || key.size() > crypto.key.size())
        return refuse("invalid key length.");
    std::ranges::copy(key, crypto.key.begin());
    crypto.keyLength = key.size();
    return true;
}

bool readSrtpKeys(const OctetString& encoded, MediaCryptoParams& crypto) {
    srtp::SrtpKeys keys;
    if (asn1_decode_pdu(encoded, keys) != stackSuccess)
        return refuse("unable to decode srtpKeys");
    if (keys.empty())
        return refuse("no keys present");
    // Only the first key of the list is used.
    const auto& [key, salt] = keys.front();
    // SRTP needs exact lengths, which is stricter than the range in storeKey(). The copy of the
    // salt below relies on this check.
    if (key.size() != SRTP_KEY_LENGTH || salt.size() != SRTP_SALT_LENGTH)
        return refuse("invalid key length.");
    std::ranges::copy(salt, crypto.salt.begin());
    crypto.saltLength = salt.size();
    return storeKey(key, crypto);
}

bool processSharedSecretCapability(h235::Encrypted& secret, const KeyUnwrapping& unwrapping,
                                   MediaCryptoParams& crypto) {
    // A plain secret may still be labelled desEcb; it is then decoded as it is, without
    // decryption.
    if (unwrapping.keysArePlain) {
        if (secret.algorithmOID != identifiers::desEcb && secret.algorithmOID != identifiers::mediaKeyPlain)
            return refuse("unknown shared secret algorithm.");
    } else if (!decryptWithPassword(secret.encryptedData, secret.algorithmOID, unwrapping.password)) {
        return false;
    }
    h235::KeySyncMaterial material;
    if (asn1_decode_pdu(secret.encryptedData, material) != stackSuccess)
        return refuse("unable to decode KeySyncMaterial.");
    // The length is given in bits, but whole octets are stored: 128 bits pass, 60 are refused.
    if (material.keyMaterial.bits % 8 != 0)
        return refuse("invalid key bit length.");
    return storeKey(material.keyMaterial.octets, crypto);
}

bool unwrap(OctetString& data, const h235::V3KeySyncMaterial& material, const KeyUnwrapping& unwrapping) {
    // An IV takes precedence over keysArePlain, so such a key is decrypted by the session even if
    // TLS was used. The session must not be nullptr, which processEncryptionSync() checks
    // beforehand.
    if (const auto& iv = material.paramS.iv) {
        const auto encrypter = unwrapping.session->encrypter();
        return (encrypter && encrypter->decryptWithIV(data, *iv)) || refuse("the key cannot be decrypted.");
    }
    // A missing algorithm becomes an empty identifier, which decryptWithPassword() refuses as
    // unknown.
    return unwrapping.keysArePlain ||
           decryptWithPassword(data, material.algorithmOID.value_or(ObjectIdentifier{}), unwrapping.password);
}

// An absent algorithm compares unequal to both, so it does not count as AES.
bool namesAes(const std::optional<ObjectIdentifier>& algorithm) {
    return algorithm == identifiers::aes128CounterMode || algorithm == identifiers::h235Profile;
}

bool processSecureSharedSecretCapability(h235::V3KeySyncMaterial& material, const KeyUnwrapping& unwrapping,
                                         MediaCryptoParams& crypto) {
    // With an SRTP suite, the algorithm is not compared here, since the suite has already fixed
    // the cipher.
    if (crypto.encryptAlgorithmId == SUITE_AES && !namesAes(material.algorithmOID))
        return refuse("unknown algorithm.");
    // SRTP keys are preferred if both kinds are present. They must be unwrapped before they can be
    // decoded.
    if (auto& keys = material.genericKeyMaterial)
        return unwrap(*keys, material, unwrapping) && readSrtpKeys(*keys, crypto);
    if (auto& key = material.encryptedSessionKey)
        return unwrap(*key, material, unwrapping) && storeKey(*key, crypto);
    return refuse("no key material");
}

}  // namespace

bool processEncryptionSync(const h245::EncryptionSync& sync, const KeyUnwrapping& unwrapping,
                           MediaCryptoParams& crypto) {
    // Set first, so it is changed even if the key is refused afterwards. For G.726, readKey() may
    // replace it.
    crypto.payloadType = sync.synchFlag;
    h235::H235Key key;
    if (asn1_decode_pdu(sync.h235Key, key) != stackSuccess)
        return refuse("unable to decode H235Key.");
    // Checked for plain keys too, and before unwrap() dereferences the session.
    if (!unwrapping.session) {
        logFailure("H245CallControl::processEncryptionSync m_pSession is NULL");
        return false;
    }
    if (auto* material = std::get_if<h235::V3KeySyncMaterial>(&key))
        return processSecureSharedSecretCapability(*material, unwrapping, crypto);
    auto* secret = std::get_if<h235::Encrypted>(&key);
    // After a DH-EKE key exchange, only V3KeySyncMaterial is accepted.
    if (!secret || unwrapping.session->sessionType() == ICryptoSession::DH_EKE)
        return refuse("invalid choice.");
    return processSharedSecretCapability(*secret, unwrapping, crypto);
}
