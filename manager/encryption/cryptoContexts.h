// The crypto contexts of all media streams. The audio task adds them, and the tasks for RTP and RTCP use them. When a
// stream ends, the audio task and the QoS task delete them.
//
// Every function needs a CryptoContextLock. A context may only be used while the caller holds that lock, which is not
// recursive.
//
//     CryptoContextLock lock;
//     if (CryptoContext* context = crypto_context_find_by_id(lock, id))
//         ++context->packetsSecured;
#pragma once

#include <cstdint>
#include <mutex>

#include "manager/encryption/cryptoContext.h"
#include "platform/tasks/mutex.h"

class CryptoContextLock {
public:
    CryptoContextLock();
    CryptoContextLock(const CryptoContextLock&) = delete;
    CryptoContextLock& operator=(const CryptoContextLock&) = delete;

private:
    std::lock_guard<Mutex> m_guard;
};

// Returns the id of the new context, which is never 0.
uint32_t crypto_context_new(const CryptoContextLock&, const CryptoContextParameters& parameters);
// Links the SRTP and the SRTCP context of a stream by their partnerId. Does nothing unless both exist.
void crypto_context_pair(const CryptoContextLock&, uint32_t id, uint32_t partnerId);

// Return the oldest matching context, or nullptr. The address and port of the far end are the `destination` of a stream
// that the phone sends, and the `source` of one that it receives. IPv4 addresses are in host byte order, and match the
// same address in its IPv4-mapped IPv6 form. The unspecified addresses of IPv4 and IPv6 match each other.
CryptoContext* crypto_context_find_by_id(const CryptoContextLock&, uint32_t id);
CryptoContext* crypto_context_find_by_ssrc_ip6_port(const CryptoContextLock&, uint32_t ssrc,
                                                    const IPv6Bytes& destination, uint16_t port);
CryptoContext* crypto_context_find_by_ip6_port(const CryptoContextLock&, const IPv6Bytes& destination, uint16_t port);
CryptoContext* crypto_context_find_by_src_ip6(const CryptoContextLock&, const IPv6Bytes& source, uint16_t port);
CryptoContext* crypto_context_find_by_ssrc_ip_port(const CryptoContextLock&, uint32_t ssrc, uint32_t destination,
                                                   uint16_t port);
CryptoContext* crypto_context_find_by_ip_port(const CryptoContextLock&, uint32_t destination, uint16_t port);
CryptoContext* crypto_context_find_by_src_ip(const CryptoContextLock&, uint32_t source, uint16_t port);

// Delete this context, but not its partner. Return 0 on success, and -1 if there is no such context.
int crypto_context_delete(const CryptoContextLock&, const CryptoContext* context);
int crypto_context_delete_by_id(const CryptoContextLock&, uint32_t id);

void crypto_context_print_all(const CryptoContextLock&);  // for diagnostics; without the keys
