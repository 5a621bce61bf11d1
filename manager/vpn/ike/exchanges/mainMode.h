// Main mode: phase 1 in six messages, the last two of which are encrypted and contain the identities (RFC 2409,
// section 5).
#pragma once

#include "manager/vpn/ike/exchanges/phase1Exchange.h"

class MainMode final : public Phase1Exchange {
public:
    using Phase1Exchange::Phase1Exchange;

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

private:
    enum class Awaited { sa, keyExchange, authentication };  // the content of the peer's next message

    ExchangeResult handleSa(const IsakmpBody& message);
    ExchangeResult handleKeyExchange(const IsakmpBody& message);
    ExchangeResult handleAuthentication(const IsakmpBody& message);

    Payloads keyNonceAndDiscovery() const;
    std::optional<Payloads> identityAndAuthentication();

    Awaited m_awaited = Awaited::sa;
};
