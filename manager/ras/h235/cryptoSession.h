// How the phone proves itself to its call server and protects what it tells it, for the length of a registration.
//
// The registration code makes sessions and replaces them while other tasks use them: everyone holds them by a
// shared_ptr, and any task may call one at any time.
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
    enum Type { PWD_SYM_ENC = 0, DH_EKE = 1 };

    virtual ~ICryptoSession();
    ICryptoSession(const ICryptoSession&) = delete;
    ICryptoSession& operator=(const ICryptoSession&) = delete;

    virtual Type sessionType() const = 0;
    bool madeFor(std::string_view extension, std::string_view password) const;  // no other user may resume it

    // New keys from the random values of phone and call server. False when there are none: the exchange ends.
    virtual bool rekey(const SessionMaterial& material) = 0;

    // What signs and encrypts; null for a PWD_SYM_ENC session. Until a DH_EKE session has its keys, both refuse all.
    virtual std::shared_ptr<const ICVProcessor> icvProcessor() const = 0;
    virtual std::shared_ptr<const AESEncrypter> encrypter() const = 0;

    // The name that the call server gave the session; empty for one without.
    virtual std::vector<uint8_t> sessionId() const { return {}; }
    virtual bool hasSessionId(std::span<const uint8_t> id) const = 0;
    virtual void setSessionId(std::span<const uint8_t> id) = 0;  // only one of the same length is taken over

protected:
    ICryptoSession(std::string extension, std::string password);
    const std::string& password() const { return m_password; }

private:
    std::string m_extension;
    std::string m_password;
};
