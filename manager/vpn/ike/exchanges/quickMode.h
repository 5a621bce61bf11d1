// Quick mode: agrees on a pair of SAs for some traffic, in three messages that phase 1 protects (RFC 2409,
// section 5.5).
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"
#include "manager/vpn/ike/keys/trafficKeys.h"

class QuickMode final : public IkeExchange {
public:
    // The phone begins, with the offers that offersFrom() returns for `firstOffer`. After a refusal, start a new
    // exchange, and add the number of these offers to `firstOffer`.
    QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas, const IpsecSelector& selector, size_t firstOffer);
    QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas);  // the gateway begins

    std::optional<Payloads> start() override;
    ExchangeResult handle(const IsakmpBody& message) override;

    const std::optional<IpsecSelector>& selector() const { return m_selector; }  // none: the gateway has yet to name it

    // False: a notification with this SPI is about another exchange. An SPI that does not have four octets gives true.
    bool mayBeMeantBy(OctetView spi) const;

private:
    ExchangeResult finish(const IsakmpBody& message);       // takes the gateway's answer to the phone's offer
    ExchangeResult answerOffer(const IsakmpBody& message);  // takes the gateway's offer
    ExchangeResult install(const IsakmpBody& message);      // takes the gateway's confirmation

    bool readIdentities(const IsakmpBody& message);  // learns for which traffic the SAs are. False: it is unclear
    bool makeOwnKey(unsigned group);                 // for Diffie-Hellman; with group 0 no key is needed
    bool readSecrets(const IsakmpBody& message);     // the gateway's nonce and key. False: they do not fit the offer
    ExchangeResult refuse(const IsakmpBody& message) const;
    void appendKeyAndNonce(Payloads& message);
    uint16_t encapsulation() const;  // the EncapsulationMode that the phone offers; in UDP if there is a NAT
    std::optional<IpsecSaPair> pairWithKeys() const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
    IpsecSas& m_sas;
    const IkeRole m_role;
    std::optional<IpsecSelector> m_selector;
    std::vector<IdPayload> m_identities;  // of the traffic's two ends, the initiator's first; or none
    const size_t m_firstOffer = 0;
    const uint32_t m_spi;  // by which the gateway will name its packets to the phone
    std::optional<DhPair> m_dh;
    QuickModeSecrets m_secrets;
    std::optional<AgreedPhase2> m_agreed;
};
