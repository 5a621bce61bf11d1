#include "manager/ras/h235/icvProcessor.h"

#include <openssl/crypto.h>

#include <algorithm>

#include "manager/encryption/hmacSha1.h"

namespace {
struct Occurrences {
    size_t first = 0;  // the offset of the first one
    int count = 0;     // stops at 2
};

Occurrences findValue(std::span<const uint8_t> message, std::span<const uint8_t> value) {
    Occurrences occurrences;
    auto from = message.begin();
    while (occurrences.count < 2) {
        const auto found = std::search(from, message.end(), value.begin(), value.end());
        if (found == message.end())
            break;
        if (occurrences.count++ == 0)
            occurrences.first = found - message.begin();
        from = found + value.size();
    }
    return occurrences;
}
}  // namespace

ICVProcessor::Result ICVProcessor::GenerateICV(std::span<uint8_t> message, const IntegrityCheckValue& placeholder,
                                               IntegrityCheckValue& icv) const {
    const Occurrences occurrences = findValue(message, placeholder);
    if (occurrences.count != 1)
        return occurrences.count == 0 ? NO_PLACEHOLDER : AMBIGUOUS;
    if (!computeIcv(message, occurrences.first, icv))
        return FAILED;
    std::copy(icv.begin(), icv.end(), message.begin() + occurrences.first);
    return SUCCESS;
}

ICVProcessor::Result ICVProcessor::AuthenticateICV(std::span<const uint8_t> message,
                                                   std::span<const uint8_t> receivedIcv) const {
    IntegrityCheckValue expected;
    if (receivedIcv.size() != expected.size())
        return FAILED;
    const Occurrences occurrences = findValue(message, receivedIcv);
    if (occurrences.count != 1)
        return AMBIGUOUS;
    if (!computeIcv(message, occurrences.first, expected))
        return FAILED;
    return CRYPTO_memcmp(expected.data(), receivedIcv.data(), expected.size()) == 0 ? SUCCESS : FAILED;
}

bool ICVProcessor::computeIcv(std::span<const uint8_t> message, size_t offset, IntegrityCheckValue& icv) const {
    constexpr IntegrityCheckValue zeros{};
    HmacSha1 hmac;
    HmacSha1::Digest digest;
    if (!hmac.setKey(m_key.value()) ||
        !hmac.compute({message.first(offset), zeros, message.subspan(offset + zeros.size())}, digest))
        return false;
    std::copy_n(digest.begin(), icv.size(), icv.begin());
    return true;
}

EncodedMessage encodeAuthenticated(
    const ICVProcessor& processor,
    const std::function<EncodedMessage(const IntegrityCheckValue& placeholder)>& encode) {
    IntegrityCheckValue placeholder{0x11, 0xF5, 0xF6, 0xF7, 0xF8, 0xF9, 0xFA, 0xFB, 0xFC, 0xFD, 0xFE, 0xFF};
    for (; placeholder[0] != 0; ++placeholder[0]) {
        EncodedMessage octets = encode(placeholder);
        if (!octets)
            break;
        IntegrityCheckValue icv;
        const ICVProcessor::Result result = processor.GenerateICV(*octets, placeholder, icv);
        if (result != ICVProcessor::AMBIGUOUS)
            return result == ICVProcessor::SUCCESS ? octets : std::nullopt;
    }
    return std::nullopt;
}
