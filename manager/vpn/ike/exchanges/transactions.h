// Configuration mode and XAUTH: a request or a setting from one end, answered by the other.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeAnswer.h"

// The gateway begins: it asks for the user's name and password, says whether they will do, or tells what it lends.
class GatewayTransaction final : public IkeExchange {
public:
    GatewayTransaction(IsakmpSa& sa, uint32_t messageId) : m_sa(sa), m_messageId(messageId) {}

    std::optional<Payloads> begin() override { return std::nullopt; }
    ExchangeAnswer take(const IsakmpBody& message) override;

    Payloads xauthReply(const XauthRequest& request) const;  // made from what the owner has filled in

private:
    ExchangeAnswer takeRequest(const ConfigurationPayload& request) const;
    ExchangeAnswer takeSetting(const ConfigurationPayload& setting);
    Payloads replyOf(uint8_t kind, uint16_t identifier, DataAttributes attributes) const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
};

// The phone asks for an address and what else it needs behind the gateway.
class ConfigurationRequest final : public IkeExchange {
public:
    ConfigurationRequest(IsakmpSa& sa, uint32_t messageId, uint32_t requestedAddress)
        : m_sa(sa), m_messageId(messageId), m_requestedAddress(requestedAddress) {}

    std::optional<Payloads> begin() override;
    ExchangeAnswer take(const IsakmpBody& message) override;

private:
    IsakmpSa& m_sa;
    const uint32_t m_messageId;
    const uint32_t m_requestedAddress;
};
