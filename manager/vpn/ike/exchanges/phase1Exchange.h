// What main mode and aggressive mode have in common. In phase 1 both ends agree on algorithms, make common keys and
// prove who they are (RFC 2409, section 5).
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"

class Phase1Exchange : public IkeExchange {
public:
    explicit Phase1Exchange(IsakmpSa& sa) : m_sa(sa) {}

protected:
    // --- Steps. False: the step has failed, and the exchange with it ---
    bool makeKeyAndNonce(unsigned group);  // the phone's value for this Diffie-Hellman group, and its random number
    // Agrees on algorithms: chooses one of the offers or, if the phone has made them, takes the other end's choice.
    bool handleOffer(const IsakmpBody& message);
    ExchangeResult refuseOffer(const IsakmpBody& message) const;  // the answer after handleOffer has failed
    bool readKeyAndNonce(const Payloads& received);               // call makeKeyAndNonce() first
    bool makeKeys();  // from now on replies are encrypted, except with ExchangeResult::inClear

    // --- Parts of messages ---
    Payloads keyAndNonce() const;  // of the phone
    IdPayload ownId() const;
    std::optional<Payloads> ownProof() const;  // a hash, or certificate and signature; none: an error
    Payload makeInitialContact();              // tells the gateway to drop older SAs; it counts as sent from now on

    // Checks the other end's proof of who it is. Progress `done`: it is valid; `failed`: it is missing or wrong.
    ExchangeResult checkPeer(const IsakmpBody& message);

    bool signsWithCertificate() const;    // false also in hybrid authentication, where only the gateway signs
    bool initialContactIsDueNow() const;  // false also for gateways that want it in quick mode

    IsakmpSa& m_sa;

private:
    Octets proofHash(IkeRole whose, const IdPayload& id) const;
    ExchangeResult checkHash(const Payloads& received);
    ExchangeResult checkSignature(const Payloads& received);
};

// True if all payloads have one of these numbers. Otherwise the log names the first other one.
bool holdsOnly(const Payloads& received, std::initializer_list<uint8_t> numbers);
