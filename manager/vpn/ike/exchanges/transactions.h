// Configuration mode and XAUTH: one end asks for values or sets them, and the other end answers.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"

// Begun by the gateway. It asks for the user's name and password or for facts about the phone, tells whether it accepts
// the user, or sets values such as the phone's address.
class GatewayTransaction final : public IkeExchange {
public:
    GatewayTransaction(IsakmpSa& sa, uint32_t messageId) : m_sa(sa), m_messageId(messageId) {}

    std::optional<Payloads> start() override { return std::nullopt; }
    ExchangeResult handle(const IsakmpBody& message) override;

    // Makes the answer to a question for name and password from `request.reply`, which the IkeListener has filled in.
    Payloads xauthReply(const XauthRequest& request) const;

private:
    ExchangeResult handleRequest(const ConfigurationPayload& request) const;
    ExchangeResult handleSetting(const ConfigurationPayload& setting);
    Payloads replyOf(uint8_t kind, uint16_t identifier, DataAttributes attributes) const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
};

// Begun by the phone. It asks for an address, name servers and other settings. `requestedAddress`: the address that the
// phone would like to get, with the first octet as the most significant; 0: any.
class ConfigurationRequest final : public IkeExchange {
public:
    ConfigurationRequest(IsakmpSa& sa, uint32_t messageId, uint32_t requestedAddress)
        : m_sa(sa), m_messageId(messageId), m_requestedAddress(requestedAddress) {}

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

private:
    IsakmpSa& m_sa;
    const uint32_t m_messageId;
    const uint32_t m_requestedAddress;
};
