// Decrypts the key that the call server sends for the audio of a call.
#pragma once

#include <memory>
#include <string>

#include "manager/encryption/createCryptoContexts.h"
#include "platform/h323/messages/h245.h"

class ICryptoSession;

// What the phone needs to decrypt the key. A key that has an IV is decrypted by the session.
struct KeyUnwrapping {
    // The session of the current registration, which exists even without a key exchange. nullptr means that the phone
    // is not registered: all keys are refused.
    std::shared_ptr<const ICryptoSession> session;
    bool keysArePlain = false;  // keys without an IV are not encrypted, for example because TLS protects them
    std::string password;       // the user's password, which decrypts keys without an IV that are not plain
};

// Adds key, salt and payload type to `crypto`, in which the cipher must be set. Returns false if the key is refused,
// which is logged; `crypto` must not be used then.
bool processEncryptionSync(const h245::EncryptionSync& sync, const KeyUnwrapping& unwrapping,
                           MediaCryptoParams& crypto);
