/*
 * Owns the crypto contexts in one list behind one mutex. The functions take a CryptoContextLock as
 * proof that the caller holds that mutex; they do not lock it themselves, so several calls can
 * form one atomic step. The lookups share findFirst and differ in the fields they compare, and
 * their IPv4 variants convert the address and call the IPv6 ones. The pointers returned stay owned
 * by the list.
 */
#include "manager/encryption/cryptoContexts.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "platform/console/console.h"

namespace {
Mutex mutex;
// Held by pointer, so that a context keeps its address when the list grows or another one is
// erased.
std::vector<std::unique_ptr<CryptoContext>> contexts;
uint32_t lastId = 0;

bool sameAddress(const IPv6Bytes& a, const IPv6Bytes& b) {
    return a == b || (is_ipv6_unspecified(a) && is_ipv6_unspecified(b));
}

template <typename Matches>
CryptoContext* findFirst(Matches matches) {
    // New contexts are appended, so the first match is the oldest one.
    const auto found = std::find_if(contexts.begin(), contexts.end(),
                                    [&](const std::unique_ptr<CryptoContext>& context) { return matches(*context); });
    return found == contexts.end() ? nullptr : found->get();
}
}  // namespace

CryptoContextLock::CryptoContextLock() : m_guard(mutex) {}

uint32_t crypto_context_new(const CryptoContextLock&, const CryptoContextParameters& parameters) {
    // The id is incremented before use, so the first context gets 1 and 0 stays free to mean
    // "none".
    contexts.push_back(std::make_unique<CryptoContext>(++lastId, parameters));
    return lastId;
}

void crypto_context_pair(const CryptoContextLock& lock, uint32_t id, uint32_t partnerId) {
    CryptoContext* context = crypto_context_find_by_id(lock, id);
    CryptoContext* partner = crypto_context_find_by_id(lock, partnerId);
    // Both are looked up before either is changed, so a missing one cannot leave a one-sided link.
    if (!context || !partner)
        return;
    context->partnerId = partnerId;
    partner->partnerId = id;
}

CryptoContext* crypto_context_find_by_id(const CryptoContextLock&, uint32_t id) {
    return findFirst([&](const CryptoContext& context) { return context.id == id; });
}

CryptoContext* crypto_context_find_by_ssrc_ip6_port(const CryptoContextLock&, uint32_t ssrc,
                                                    const IPv6Bytes& destination, uint16_t port) {
    return findFirst([&](const CryptoContext& context) {
        return context.stream.ssrc == ssrc && sameAddress(context.stream.destinationAddress, destination) &&
               context.stream.destinationPort == port;
    });
}

// Compares neither protocol nor direction. SRTP and SRTCP of a stream are told apart by port, and
// a lookup of zeros also matches received streams, whose destination is not set.
CryptoContext* crypto_context_find_by_ip6_port(const CryptoContextLock&, const IPv6Bytes& destination, uint16_t port) {
    return findFirst([&](const CryptoContext& context) {
        return sameAddress(context.stream.destinationAddress, destination) && context.stream.destinationPort == port;
    });
}

// The counterpart for received streams; a sent stream matches only a lookup of zeros.
CryptoContext* crypto_context_find_by_src_ip6(const CryptoContextLock&, const IPv6Bytes& source, uint16_t port) {
    return findFirst([&](const CryptoContext& context) {
        return sameAddress(context.stream.sourceAddress, source) && context.stream.sourcePort == port;
    });
}

CryptoContext* crypto_context_find_by_ssrc_ip_port(const CryptoContextLock& lock, uint32_t ssrc, uint32_t destination,
                                                   uint16_t port) {
    return crypto_context_find_by_ssrc_ip6_port(lock, ssrc, ipv4_to_mapped_ipv6(destination), port);
}

CryptoContext* crypto_context_find_by_ip_port(const CryptoContextLock& lock, uint32_t destination, uint16_t port) {
    return crypto_context_find_by_ip6_port(lock, ipv4_to_mapped_ipv6(destination), port);
}

CryptoContext* crypto_context_find_by_src_ip(const CryptoContextLock& lock, uint32_t source, uint16_t port) {
    return crypto_context_find_by_src_ip6(lock, ipv4_to_mapped_ipv6(source), port);
}

// Compares pointers without following them. Erasing the entry runs the destructor, which wipes the
// master key and salt, and pointers to this context become invalid. The partner keeps the old
// partnerId, but since ids are not reused, looking it up yields nullptr.
int crypto_context_delete(const CryptoContextLock&, const CryptoContext* context) {
    if (!context)
        return -1;
    return std::erase_if(contexts, [&](const auto& listed) { return listed.get() == context; }) > 0 ? 0 : -1;
}

int crypto_context_delete_by_id(const CryptoContextLock& lock, uint32_t id) {
    // An unknown id becomes nullptr, which gives -1.
    return crypto_context_delete(lock, crypto_context_find_by_id(lock, id));
}

void crypto_context_print_all(const CryptoContextLock&) {
    for (const auto& context : contexts) {
        const CryptoContextParameters& stream = context->stream;
        printLine("crypto context %u, partner %u: %s, SSRC 0x%08x, to %s port %u, from %s port %u", context->id,
                  context->partnerId, stream.protocol == SrtpProtocol::SRTP ? "SRTP" : "SRTCP", stream.ssrc,
                  ipv6Text(stream.destinationAddress).c_str(), stream.destinationPort,
                  ipv6Text(stream.sourceAddress).c_str(), stream.sourcePort);
        // The tag length is stored in bytes but printed in bits: 10 appears as 80.
        printLine("  encryption %d, authentication %d, tag %u bits; secured %u, duplicate %u, old %u, not genuine %u",
                  static_cast<int>(stream.encryption), static_cast<int>(stream.authentication), 8 * stream.tagLength,
                  context->packetsSecured, context->duplicatePackets, context->oldPackets, context->verifyFailures);
        printLine("  roll-over %u, sequence %u, last index %llu, window %u: %s", context->rollOverCounter,
                  context->sequenceNumber, static_cast<unsigned long long>(context->replayWindow.lastIndex()),
                  context->replayWindow.size(), context->replayWindow.text().c_str());
    }
}
