// Transaction exchanges (configuration mode and XAUTH): one end requests or sets attributes, and the other end replies.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"

// Initiated by the gateway. It requests the user's name and password or attributes of the phone, sends the XAUTH
// status, or sets attributes such as the phone's address.
class GatewayTransaction final : public IkeExchange {
public:
    GatewayTransaction(IsakmpSa& sa, uint32_t messageId) : m_sa(sa), m_messageId(messageId) {}

    std::optional<Payloads> start() override { return std::nullopt; }
    ExchangeResult handle(const IsakmpBody& message) override;

    // Creates the reply to an XAUTH request from `request.reply`, which the IkeListener has filled in.
    Payloads xauthReply(const XauthRequest& request) const;

private:
    ExchangeResult handleRequest(const ConfigurationPayload& request) const;
    ExchangeResult handleSet(const ConfigurationPayload& setting);
    Payloads replyOf(uint8_t kind, uint16_t identifier, DataAttributes attributes) const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
};

// Initiated by the phone. Requests an address, name servers and other attributes. `requestedAddress` is in host byte
// order, 0 for any address.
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
