// Decrypts the key that the call server sends for the audio of a call.
#pragma once

#include <memory>
#include <string>

#include "manager/encryption/createCryptoContexts.h"
#include "platform/h323/messages/h245.h"

class ICryptoSession;

// How to decrypt the key. The session decrypts keys that have an IV.
struct KeyUnwrapping {
    // Each registration has a session, even without a key exchange. With nullptr, every key is refused.
    std::shared_ptr<const ICryptoSession> session;
    bool keysArePlain = false;  // keys without an IV are not encrypted, for example because TLS protects them
    std::string password;       // the user's password, which decrypts keys without an IV that are not plain
};

// Adds key, salt and payload type to `crypto`, in which the cipher must be set. Returns false if the key is refused,
// which is logged; `crypto` must not be used then.
bool processEncryptionSync(const h245::EncryptionSync& sync, const KeyUnwrapping& unwrapping,
                           MediaCryptoParams& crypto);
