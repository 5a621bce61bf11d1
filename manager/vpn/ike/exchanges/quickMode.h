// Quick mode: negotiates a pair of IPsec SAs for some traffic, in three messages (RFC 2409, section 5.5).
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"
#include "manager/vpn/ike/keys/trafficKeys.h"

class QuickMode final : public IkeExchange {
public:
    // As the initiator. Offers the proposals that proposalsFrom() returns for `firstProposal`. If the gateway refuses
    // them, start a new exchange in which `firstProposal` is the next one after them.
    QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas, const IpsecSelector& selector, size_t firstProposal);
    QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas);  // as the responder

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

    // As the responder, std::nullopt until the first message has arrived.
    const std::optional<IpsecSelector>& selector() const { return m_selector; }

    // Returns false if a notification with this SPI belongs to another exchange. Always returns true for an SPI that
    // does not have four octets.
    bool mayHaveSpi(OctetView spi) const;

private:
    ExchangeResult handleFirstMessage(const IsakmpBody& message);   // as the responder
    ExchangeResult handleSecondMessage(const IsakmpBody& message);  // as the initiator
    ExchangeResult handleThirdMessage(const IsakmpBody& message);   // as the responder

    bool readIdentities(const IsakmpBody& message);  // sets the selector; returns false if the IDs are invalid
    bool makeOwnKey(unsigned group);                 // for Diffie-Hellman; does nothing for group 0
    bool readSecrets(const IsakmpBody& message);     // the gateway's nonce and key; returns false if one is wrong
    ExchangeResult refuse(const IsakmpBody& message) const;
    void appendKeyAndNonce(Payloads& message);
    uint16_t encapsulation() const;  // the EncapsulationMode that the phone proposes; in UDP if there is a NAT
    std::optional<IpsecSaPair> pairWithKeys() const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
    IpsecSas& m_sas;
    const IkeRole m_role;
    std::optional<IpsecSelector> m_selector;
    std::vector<IdPayload> m_identities;  // IDci and IDcr; may be empty
    const size_t m_firstProposal = 0;
    const uint32_t m_spi;  // of the inbound SA
    std::optional<DhPair> m_dh;
    QuickModeSecrets m_secrets;
    std::optional<AgreedPhase2> m_agreed;
};
