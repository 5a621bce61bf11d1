// Decrypts the key that the call server sends for the speech of a call.
#pragma once

#include <memory>
#include <string>

#include "manager/encryption/createCryptoContexts.h"
#include "platform/h323/messages/h245.h"

class ICryptoSession;

// What decrypts the key. A key that comes with an IV was encrypted by the session.
struct KeyUnwrapping {
    // Each registration has a session, even without a key exchange. Null: every key is refused.
    std::shared_ptr<const ICryptoSession> session;
    bool keysArePlain = false;  // keys without an IV are not encrypted, for instance because they come through TLS
    std::string password;       // the user's; it decrypts keys without an IV that are not plain
};

// Adds key, salt and payload type to `crypto`, which must name the cipher. False: the key is refused, so `crypto`
// must not be used. The console or the log says why.
bool processEncryptionSync(const h245::EncryptionSync& sync, const KeyUnwrapping& unwrapping,
                           MediaCryptoParams& crypto);
