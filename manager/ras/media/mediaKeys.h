// Takes the media key out of what the call server has wrapped it in.
#pragma once

#include <memory>
#include <string>

#include "manager/encryption/createCryptoContexts.h"
#include "platform/h323/messages/h245.h"

class ICryptoSession;

struct KeyUnwrapping {
    std::shared_ptr<const ICryptoSession> session;
    bool keysArePlain = false;
    std::string password;
};

// Adds key, salt and payload type to `crypto`, which names the suite. False, with a line on the console, when refused.
bool processEncryptionSync(const h245::EncryptionSync& sync, const KeyUnwrapping& unwrapping,
                           MediaCryptoParams& crypto);
