// Quick mode: a pair of SAs for the traffic, in three messages under the protection of phase 1 (RFC 2409, section 5.5).
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"
#include "manager/vpn/ike/exchanges/exchangeAnswer.h"
#include "manager/vpn/ike/keys/trafficKeys.h"

class QuickMode final : public IkeExchange {
public:
    // The phone begins, and offers from its list what stands from that place on.
    QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas, const IpsecSelector& selector, size_t firstOffer);
    QuickMode(IsakmpSa& sa, uint32_t messageId, IpsecSas& sas);  // the gateway begins

    std::optional<Payloads> begin() override;
    ExchangeAnswer take(const IsakmpBody& message) override;

    const std::optional<IpsecSelector>& selector() const { return m_selector; }
    bool isNamedBy(OctetView spi) const;  // in a notification; many name nothing

private:
    ExchangeAnswer finish(const IsakmpBody& message);       // the gateway has answered the phone
    ExchangeAnswer answerOffer(const IsakmpBody& message);  // the gateway has begun
    ExchangeAnswer install(const IsakmpBody& message);      // and has confirmed

    bool takeIdentities(const IsakmpBody& message);
    bool makeOwnKey(unsigned group);
    bool takeSecrets(const IsakmpBody& message);
    ExchangeAnswer refuse(const IsakmpBody& message) const;
    void appendOwnHalf(Payloads& message);
    uint16_t encapsulation() const;
    std::optional<IpsecSaPair> keyedPair() const;

    IsakmpSa& m_sa;
    const uint32_t m_messageId;
    IpsecSas& m_sas;
    const IkeRole m_role;
    std::optional<IpsecSelector> m_selector;
    std::vector<IdPayload> m_identities;  // the initiator's first; both or none
    const size_t m_firstOffer = 0;
    const uint32_t m_spi;
    std::optional<DhPair> m_dh;
    QuickModeSecrets m_secrets;
    std::optional<AgreedPhase2> m_agreed;
};
