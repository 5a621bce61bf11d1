// A session between the phone and its call server. Its keys sign and encrypt the messages. When the same user registers
// again, the session may be resumed with new keys.
//
// Thread-safe. Hold sessions by a shared_ptr, since registration replaces them while other tasks use them.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "manager/ras/h235/aesEncrypter.h"
#include "manager/ras/h235/dhLocalKey.h"
#include "manager/ras/h235/icvProcessor.h"

class ICryptoSession {
public:
    enum Type {
        PWD_SYM_ENC = 0,  // without keys: the password only encrypts the server's challenge (pwdSymEncSession.h)
        DH_EKE = 1,       // with keys from a key exchange (ekeCryptoSession.h)
    };

    virtual ~ICryptoSession();
    ICryptoSession(const ICryptoSession&) = delete;
    ICryptoSession& operator=(const ICryptoSession&) = delete;

    virtual Type sessionType() const = 0;
    // Only the user with this extension and password may resume the session.
    bool belongsTo(std::string_view extension, std::string_view password) const;

    // Derives new keys from the nonces of the phone and the call server. Returns false on failure; the key
    // exchange must be aborted then. A PWD_SYM_ENC session needs no keys, and returns true.
    virtual bool rekey(const SessionMaterial& material) = 0;

    // Return nullptr for a PWD_SYM_ENC session. The objects of a DH_EKE session fail to sign and encrypt until the
    // session has keys.
    virtual std::shared_ptr<const ICVProcessor> icvProcessor() const = 0;
    virtual std::shared_ptr<const AESEncrypter> encrypter() const = 0;

    // The id that the call server has assigned to the session. Empty for a PWD_SYM_ENC session.
    virtual std::vector<uint8_t> sessionId() const { return {}; }
    virtual bool hasSessionId(std::span<const uint8_t> id) const = 0;  // always true for a PWD_SYM_ENC session
    // Stores a new id from the call server. Ignores an id of a different length than the current one.
    virtual void setSessionId(std::span<const uint8_t> id) = 0;

protected:
    ICryptoSession(std::string extension, std::string password);
    const std::string& password() const { return m_password; }

private:
    std::string m_extension;
    std::string m_password;
};
