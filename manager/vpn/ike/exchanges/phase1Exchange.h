// The common parts of main mode and aggressive mode: both negotiate algorithms, exchange keys and authenticate the
// peers (RFC 2409, section 5).
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"

class Phase1Exchange : public IkeExchange {
public:
    explicit Phase1Exchange(IsakmpSa& sa) : m_sa(sa) {}

protected:
    // --- Steps. If one returns false, the exchange has failed ---
    bool makeKeyAndNonce(unsigned group);  // `group` is a Diffie-Hellman group
    // As the responder: selects one of the peer's proposals. As the initiator: checks the peer's selection.
    bool selectProposal(const IsakmpBody& message);
    ExchangeResult refuseProposal(const IsakmpBody& message) const;  // the result after selectProposal() has failed
    bool readKeyAndNonce(const Payloads& received);                  // call makeKeyAndNonce() first
    bool deriveKeys();  // from now on replies are encrypted, except with ExchangeResult::inClear

    // --- Parts of messages ---
    Payloads keyAndNonce() const;
    IdPayload ownId() const;
    // The hash, or certificate and signature. Returns std::nullopt if the phone cannot create them.
    std::optional<Payloads> authenticationPayloads() const;
    Payload makeInitialContact();  // also clears IsakmpSa::initialContactDue

    // Checks the peer's hash or signature. The progress of the result is `done` if it is valid, otherwise `failed`.
    ExchangeResult authenticatePeer(const IsakmpBody& message);

    bool signsWithCertificate() const;    // false also in hybrid authentication, where only the gateway signs
    bool initialContactIsDueNow() const;  // false also for gateways that expect it in quick mode

    IsakmpSa& m_sa;

private:
    Octets authenticationHash(IkeRole sender, const IdPayload& id) const;  // HASH_I or HASH_R
    ExchangeResult checkHash(const Payloads& received);
    ExchangeResult checkSignature(const Payloads& received);
};

// Returns whether all payloads have one of these types. Logs the first one that has not.
bool containsOnly(const Payloads& received, std::initializer_list<uint8_t> numbers);
