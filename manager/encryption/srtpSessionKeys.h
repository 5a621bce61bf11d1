// Derives the session keys of an SRTP stream from its master key and master salt (RFC 3711, section 4.3). The key
// derivation rate is zero: every session key is derived once, for index 0. The keys that encrypt SRTCP deliberately
// differ from the RFC, for compatibility with the call servers and phones in service.
#pragma once

#include <array>
#include <span>

#include "manager/encryption/u128.h"

enum class SrtpProtocol { SRTP = 0, SRTCP = 1 };

constexpr size_t SRTP_KEY_LENGTH = 16;
constexpr size_t SRTP_SALT_LENGTH = 14;
using SrtpSalt = std::array<uint8_t, SRTP_SALT_LENGTH>;

enum class SrtpSessionKey { ENCRYPTION, AUTHENTICATION, SALT };

// Fills `derived`, whose size is the length of the key. Returns false if OpenSSL fails.
bool deriveSrtpSessionKey(const u128& masterKey, const SrtpSalt& masterSalt, SrtpProtocol protocol, SrtpSessionKey use,
                          std::span<uint8_t> derived);
