// Main mode: three pairs of messages, in which the identities are already encrypted.
#pragma once

#include "manager/vpn/ike/exchanges/phase1Exchange.h"

class MainMode final : public Phase1Exchange {
public:
    using Phase1Exchange::Phase1Exchange;

    std::optional<Payloads> begin() override;
    ExchangeAnswer take(const IsakmpBody& message) override;

private:
    enum class Awaited { offer, keys, proof };

    ExchangeAnswer answerOffer(const IsakmpBody& message);
    ExchangeAnswer answerKeys(const IsakmpBody& message);
    ExchangeAnswer answerProof(const IsakmpBody& message);

    Payloads halfWithDiscovery() const;
    std::optional<Payloads> identityAndProof();

    Awaited m_awaited = Awaited::offer;
};
