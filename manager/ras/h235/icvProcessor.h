// Signs messages to the call server, and checks the signatures of its messages. The signature is called the integrity
// check value (ICV). It stands inside of the message, and is made by HMAC-SHA1 over the whole message with zeros in its
// place.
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
        DONE = 0,  // the message is signed, or genuine
        // When signing: the placeholder occurs more than once in the message. When checking: the received value occurs
        // more than once, or not at all.
        AMBIGUOUS = 1,
        NO_PLACE = 2,  // only when signing: the placeholder does not occur
        FAILED = 3,    // the message is not genuine, or there is no key
    };

    explicit ICVProcessor(const CryptoKey& key) : m_key(key) {}

    // Signs an encoded message: replaces the placeholder in it by the value, which is also put into `icv`. If the
    // result is AMBIGUOUS, the message is unchanged, and must be encoded again with another placeholder.
    Result GenerateICV(std::span<uint8_t> message, const IntegrityCheckValue& placeholder,
                       IntegrityCheckValue& icv) const;

    // Checks a received message. `receivedIcv` is the value that stands in its token.
    Result AuthenticateICV(std::span<const uint8_t> message, std::span<const uint8_t> receivedIcv) const;

private:
    bool sign(std::span<const uint8_t> message, size_t place, IntegrityCheckValue& icv) const;

    CryptoKey m_key;
};

// Encodes and signs a message. `encode` must put the placeholder into the token. If the placeholder also occurs
// elsewhere in the message, `encode` is called again with another one. None: the message cannot be encoded or signed.
using EncodedMessage = std::optional<std::vector<uint8_t>>;
EncodedMessage encodeSigned(const ICVProcessor& processor,
                            const std::function<EncodedMessage(const IntegrityCheckValue& placeholder)>& encode);
