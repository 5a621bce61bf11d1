// Aggressive mode: phase 1 in three messages, of which the first two are not encrypted. Either the phone or the gateway
// begins.
#pragma once

#include "manager/vpn/ike/exchanges/phase1Exchange.h"

class AggressiveMode final : public Phase1Exchange {
public:
    using Phase1Exchange::Phase1Exchange;

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

private:
    ExchangeResult answerFirstMessage(const IsakmpBody& message);   // the gateway has begun
    ExchangeResult answerSecondMessage(const IsakmpBody& message);  // the phone has begun

    Payloads natDiscoveryAndProof(Payloads proof) const;

    bool m_hasAnswered = false;  // the phone has answered the first message
};
