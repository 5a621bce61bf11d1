// Aggressive mode: phase 1 in three messages, the first two of which are not encrypted (RFC 2409, section 5).
#pragma once

#include "manager/vpn/ike/exchanges/phase1Exchange.h"

class AggressiveMode final : public Phase1Exchange {
public:
    using Phase1Exchange::Phase1Exchange;

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

private:
    ExchangeResult answerFirstMessage(const IsakmpBody& message);   // as the responder
    ExchangeResult answerSecondMessage(const IsakmpBody& message);  // as the initiator

    Payloads thirdMessage(Payloads authentication) const;

    bool m_hasAnswered = false;  // as the responder: the second message has been sent
};
