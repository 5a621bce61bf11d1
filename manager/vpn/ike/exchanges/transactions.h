// Configuration mode and XAUTH: one end asks for values or sets them, and the other end answers.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeAnswer.h"

// Begun by the gateway. It asks for the user's name and password, tells whether it accepts them, or tells the phone its
// address.
class GatewayTransaction final : public IkeExchange {
public:
    GatewayTransaction(IsakmpSa& sa, uint32_t messageId) : m_sa(sa), m_messageId(messageId) {}

    std::optional<Payloads> begin() override { return std::nullopt; }
    ExchangeAnswer take(const IsakmpBody& message) override;

    Payloads xauthReply(
        const XauthRequest& request) const;  // from `request.reply`, where the VPN has put name and password

private:
    ExchangeAnswer takeRequest(const ConfigurationPayload& request) const;
    ExchangeAnswer takeSetting(const ConfigurationPayload& setting);
    Payloads replyOf(uint8_t kind, uint16_t identifier, DataAttributes attributes) const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
};

// Begun by the phone. It asks for an address, name servers and other settings.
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
