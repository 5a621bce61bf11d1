// Signs messages to the call server, and verifies the signatures of its messages. The signature, called integrity check
// value (ICV), is part of the message. It is the truncated HMAC-SHA1 of the message, in which zeros stand for the ICV
// itself.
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
        DONE = 0,  // the message is signed, or authentic
        // When signing: the message contains the placeholder more than once. When verifying: the message contains the
        // received value more than once, or not at all.
        AMBIGUOUS = 1,
        NO_PLACEHOLDER = 2,  // only when signing: the message does not contain the placeholder
        FAILED = 3,          // the message is not authentic, or there is no key
    };

    explicit ICVProcessor(const CryptoKey& key) : m_key(key) {}

    // Signs an encoded message: replaces the placeholder in it by the ICV, and also stores that in `icv`. If the result
    // is AMBIGUOUS, the message is unchanged, and must be encoded again with another placeholder.
    Result GenerateICV(std::span<uint8_t> message, const IntegrityCheckValue& placeholder,
                       IntegrityCheckValue& icv) const;

    // Verifies a received message. `receivedIcv` is the value in its token.
    Result AuthenticateICV(std::span<const uint8_t> message, std::span<const uint8_t> receivedIcv) const;

private:
    bool sign(std::span<const uint8_t> message, size_t offset, IntegrityCheckValue& icv) const;

    CryptoKey m_key;
};

// Encodes and signs a message. `encode` must write the placeholder to the token. If the message contains the
// placeholder elsewhere, `encode` is called again with another one. Returns std::nullopt if encoding or signing fails.
using EncodedMessage = std::optional<std::vector<uint8_t>>;
EncodedMessage encodeSigned(const ICVProcessor& processor,
                            const std::function<EncodedMessage(const IntegrityCheckValue& placeholder)>& encode);
