// Signs messages to the call server and checks those from it. The integrity check value is the beginning of an
// HMAC-SHA1 over the whole encoded message in which the value itself is zero.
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
        DONE = 0,       // stamped, or genuine
        AMBIGUOUS = 1,  // more than one place looks like the value's; on receipt also none
        NO_PLACE = 2,   // only when stamping
        FAILED = 3,     // the message is not genuine, or there is no key
    };

    explicit ICVProcessor(const CryptoKey& key) : m_key(key) {}

    // Finds the placeholder that the message was encoded with and puts the value there. When it is ambiguous the
    // message is left as it was, to be built again with another placeholder.
    Result GenerateICV(std::span<uint8_t> message, const IntegrityCheckValue& placeholder,
                       IntegrityCheckValue& icv) const;

    Result AuthenticateICV(std::span<const uint8_t> message, std::span<const uint8_t> receivedIcv) const;

private:
    bool sign(std::span<const uint8_t> message, size_t place, IntegrityCheckValue& icv) const;

    CryptoKey m_key;
};

// Has a message encoded around a placeholder, with another one if that happens to stand there twice, and stamps it.
using EncodedMessage = std::optional<std::vector<uint8_t>>;
EncodedMessage encodeSigned(const ICVProcessor& processor,
                            const std::function<EncodedMessage(const IntegrityCheckValue& placeholder)>& encode);
