// One phase 1 with all that happens under it, from the first message to its end.
#pragma once

#include "manager/vpn/ike/engine/conversationList.h"
#include "manager/vpn/ike/engine/natKeepAlive.h"
#include "manager/vpn/ike/engine/recentSpis.h"

class Negotiation;

// Those with the same gateway.
class NegotiationFamily {
public:
    virtual ~NegotiationFamily() = default;

    virtual void endOthersThan(const Negotiation& newest) = 0;
    virtual void endNamed(OctetView cookies) = 0;
    // Another phase 1 begins, with new keys for all traffic, unless there is one already.
    virtual void replace(const Negotiation& old) = 0;
    virtual bool isReplaced(const Negotiation& old) const = 0;
    virtual Agenda::Clock::duration sinceLastSent() const = 0;
    virtual void hasDied() = 0;  // one of them, in the midst of its work: it may not be destroyed yet
};

struct IkeSurroundings {
    Agenda& agenda;
    IkeTransport& transport;
    IpsecSas& sas;
    IkeOwner& owner;
    NegotiationFamily& family;
    RecentSpis& recentSpis;
    NatKeepAlive& natKeepAlive;
};

class Negotiation {
public:
    enum class State {
        larval,    // phase 1 goes on
        mature,    // SAs can be had under it, if there is no XAUTH to come
        expiring,  // its time is over; the gateway is still understood
        dead,      // to be removed
    };

    Negotiation(const IkeSurroundings& around, IsakmpSa sa);

    const IsakmpSa& sa() const { return m_sa; }
    State state() const { return m_state; }
    bool isReady() const { return m_state == State::mature && m_isReady; }
    // Anybody can begin a phase 1 under the gateway's address. That is no trouble of the tunnel's.
    bool mayBeStranger() const { return m_state == State::larval && m_sa.role == IkeRole::responder; }
    bool hasNoAnswer() const {  // from who began it
        return mayBeStranger() && (m_sa.tunnel.mode == IkeMode::aggressive || !m_sa.keys);
    }
    bool isOfUse() const { return !mayBeStranger() && (m_state == State::larval || m_state == State::mature); }
    bool hasKeyedTraffic() const { return !m_keyed.empty(); }
    bool hasProvedItself() const;  // who ends it now does not refuse the phone
    bool loginFailed() const { return m_loginFailed; }
    std::optional<Agenda::Clock::time_point> expiry() const { return m_expiry; }

    void begin();
    void take(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);

    void reportTo(uint32_t attempt) { m_attempt = attempt; }
    bool answerQuestion(const XauthRequest& request);  // false: it was not this one's
    void requestConfiguration(uint32_t address);
    void acquire(const IpsecSelector& selector);  // as soon as it can
    void tellOfDeleted(const std::vector<IpsecSa>& inbound);

    void renew();                // the keys, with a gateway that has fallen silent
    void giveWay();              // to another phase 1
    void end(TellGateway tell);  // by the owner's wish: he is told nothing of it
    void die(Phase1Outcome outcome);

private:
    void takePhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);
    void takeUnderPhase1(const IkePath& path, const IsakmpEnvelope& message, OctetView whole);
    void takeInformational(const IkePath& path, const IsakmpEnvelope& message);
    std::optional<IsakmpBody> provenInformation(const IsakmpEnvelope& message);

    Conversation& open(ExchangeType type, uint32_t messageId, std::unique_ptr<IkeExchange> exchange);
    void fellSilent(Conversation& conversation);

    void act(Conversation& conversation, const ExchangeAnswer& answer);
    void complain(const Conversation& conversation, const NotifyPayload& complaint);
    void goOn(Conversation& conversation, const ExchangeAnswer& answer);
    void install(Conversation& conversation, const ExchangeAnswer& answer, int tries);
    void finish(Conversation& conversation, const ExchangeAnswer& answer);
    void fail(Conversation& conversation);

    void phase1IsDone();
    void becomeReady();
    bool mustAskForAddress() const;
    void startLifetime();
    void startQuickMode(const IpsecSelector& selector);
    bool awaitsKeys() const;
    bool isForgotten(const IpsecSelector& unanswered) const;  // by a gateway that says nothing to this wish
    void expireIfDue();
    void expire();
    void leaveOnceReplaced();

    void hear(const Payloads& payloads);
    void hear(const std::vector<NotifyPayload>& notices);
    void hear(const NotifyPayload& notify);
    void hear(const DeletePayload& deleted);
    void hearLifetime(const NotifyPayload& notify);
    void hearNoProposal();
    void hearRefusal(const NotifyPayload& notify);
    void tell(Payload payload);
    void startVovoraKeepAlives(const IpsecSaPair& pair);
    void keepAwake(std::chrono::seconds interval);

    const IkeSurroundings m_around;
    IsakmpSa m_sa;
    State m_state = State::larval;
    bool m_isReady = false;
    bool m_hasAskedForAddress = false;
    bool m_wasAskedForUser = false;
    bool m_loginFailed = false;
    std::unique_ptr<Conversation> m_phase1;
    ConversationList m_conversations;
    std::vector<IpsecSelector> m_pending;
    std::vector<IpsecSelector> m_keyed;    // whose traffic has SAs of this phase 1
    std::vector<IpsecSelector> m_doubted;  // of these, those whose SAs the gateway may have forgotten
    int m_plainNotices = 0;
    size_t m_firstOffer = 0;            // of quick mode: what has been refused is not offered first again
    std::optional<uint32_t> m_attempt;  // that waits for its outcome
    std::optional<Agenda::Clock::time_point> m_matureSince;
    std::optional<Agenda::Clock::time_point> m_expiry;
    Agenda::Timer m_lifetime;
    Agenda::Timer m_pause;
    Agenda::Timer m_keepAlive;
};
