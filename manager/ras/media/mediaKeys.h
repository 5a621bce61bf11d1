// Decrypts the key that the call server sends for the speech of a call.
#pragma once

#include <memory>
#include <string>

#include "manager/encryption/createCryptoContexts.h"
#include "platform/h323/messages/h245.h"

class ICryptoSession;

struct KeyUnwrapping {
    std::shared_ptr<const ICryptoSession> session;  // without one, every key is refused
    bool keysArePlain = false;                      // TLS protects them, so they are not encrypted themselves
    std::string password;                           // of the user, for servers without a key exchange
};

// Adds key, salt and payload type to `crypto`, which must name the cipher. False: the key is refused, and the console
// says why.
bool processEncryptionSync(const h245::EncryptionSync& sync, const KeyUnwrapping& unwrapping,
                           MediaCryptoParams& crypto);
