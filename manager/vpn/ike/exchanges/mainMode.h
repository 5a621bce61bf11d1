// Main mode: phase 1 in six messages. The phone or the gateway begins. The last two messages, which contain the
// identities, are encrypted.
#pragma once

#include "manager/vpn/ike/exchanges/phase1Exchange.h"

class MainMode final : public Phase1Exchange {
public:
    using Phase1Exchange::Phase1Exchange;

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

private:
    enum class Awaited { offer, keys, proof };  // what the next message of the other end must contain

    ExchangeResult answerOffer(const IsakmpBody& message);
    ExchangeResult answerKeys(const IsakmpBody& message);
    ExchangeResult answerProof(const IsakmpBody& message);

    Payloads keyNonceAndDiscovery() const;
    std::optional<Payloads> identityAndProof();

    Awaited m_awaited = Awaited::offer;
};
