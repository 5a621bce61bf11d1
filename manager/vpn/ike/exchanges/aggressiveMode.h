// Aggressive mode: phase 1 in three messages, of which the first two are not encrypted.
#pragma once

#include "manager/vpn/ike/exchanges/phase1Exchange.h"

class AggressiveMode final : public Phase1Exchange {
public:
    using Phase1Exchange::Phase1Exchange;

    std::optional<Payloads> begin() override;
    ExchangeAnswer take(const IsakmpBody& message) override;

private:
    ExchangeAnswer answerFirst(const IsakmpBody& message);
    ExchangeAnswer answerSecond(const IsakmpBody& message);

    Payloads discoveryAndProof(Payloads proof) const;

    bool m_hasAnswered = false;
};
