// Authenticates messages to the call server, and verifies those from it. Each message contains an integrity check value
// (ICV), which is a message authentication code: the truncated HMAC-SHA1 of the message, computed with zeros in place
// of the ICV. Comments that call a message "signed" mean that it has an ICV.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/cryptoKey.h"

using IntegrityCheckValue = std::array<uint8_t, 12>;

class ICVProcessor {
public:
    enum Result {
        SUCCESS = 0,  // the ICV has been inserted, or is valid
        // When generating: the message contains the placeholder more than once. When verifying: the message contains
        // the received value more than once, or not at all.
        AMBIGUOUS = 1,
        NO_PLACEHOLDER = 2,  // only when generating: the message does not contain the placeholder
        FAILED = 3,          // the message is not authentic, or there is no key
    };

    explicit ICVProcessor(const CryptoKey& key) : m_key(key) {}

    // Replaces the placeholder in an encoded message by the ICV, and also stores the ICV in `icv`. If the result
    // is AMBIGUOUS, the message is unchanged, and must be encoded again with another placeholder.
    Result GenerateICV(std::span<uint8_t> message, const IntegrityCheckValue& placeholder,
                       IntegrityCheckValue& icv) const;

    // Verifies a received message. `receivedIcv` is the value in its token.
    Result AuthenticateICV(std::span<const uint8_t> message, std::span<const uint8_t> receivedIcv) const;

private:
    bool computeIcv(std::span<const uint8_t> message, size_t offset, IntegrityCheckValue& icv) const;

    CryptoKey m_key;
};

// Encodes a message with its ICV. `encode` must write the placeholder to the token. If the message contains the
// placeholder elsewhere, `encode` is called again with another one. Returns std::nullopt on failure.
using EncodedMessage = std::optional<std::vector<uint8_t>>;
EncodedMessage encodeAuthenticated(const ICVProcessor& processor,
                                   const std::function<EncodedMessage(const IntegrityCheckValue& placeholder)>& encode);
