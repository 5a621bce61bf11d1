// Phase 1: the two ends agree on a method, make common keys and prove who they are (RFC 2409, section 5).
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeAnswer.h"

class Phase1Exchange : public IkeExchange {
public:
    explicit Phase1Exchange(IsakmpSa& sa) : m_sa(sa) {}

protected:
    // --- The steps that the modes have in common. Each answers whether it worked ---
    bool makeOwnHalf(unsigned group);  // of the keys: public value and nonce
    bool takeOffer(const IsakmpBody& message);
    ExchangeAnswer refuseOffer(const IsakmpBody& message) const;
    bool takeKeyAndNonce(const Payloads& received);
    bool makeKeys();

    // --- Parts of messages ---
    Payloads ownHalf() const;
    IdPayload ownId() const;
    std::optional<Payloads> ownProof() const;  // a hash, or a certificate and a signature
    Payload initialContact();

    ExchangeAnswer checkPeer(const IsakmpBody& message);  // done or failed

    bool signsWithCertificate() const;  // the phone; the gateway does in hybrid authentication, too
    bool initialContactIsDueNow() const;

    IsakmpSa& m_sa;

private:
    Octets proofHash(IkeRole whose, const IdPayload& id) const;
    ExchangeAnswer checkHash(const Payloads& received);
    ExchangeAnswer checkSignature(const Payloads& received);
};

// Whether nothing but these may stand in a message that is not encrypted.
bool holdsOnly(const Payloads& received, std::initializer_list<uint8_t> numbers);
