// The messages of one exchange on their way: encrypts and decrypts them, repeats the last one until there is an answer,
// and knows those that come twice.
#pragma once

#include "core/timers/agenda.h"
#include "manager/vpn/ike/engine/ikeTransport.h"
#include "manager/vpn/ike/exchanges/exchangeAnswer.h"
#include "manager/vpn/ike/message/isakmpReader.h"

class Conversation {
public:
    using Outcome = std::function<void(bool worked)>;

    Conversation(IsakmpSa& sa, ExchangeType type, uint32_t messageId, std::unique_ptr<IkeExchange> exchange,
                 Agenda& agenda, IkeTransport& transport);

    uint32_t messageId() const { return m_messageId; }
    IkeExchange& exchange() const { return *m_exchange; }
    ExchangeType type() const { return m_type; }
    bool hasHeard() const { return !m_lastReceived.empty(); }

    void onSilence(Agenda::Step step) { m_silence = std::move(step); }  // it may destroy the conversation
    void onOutcome(Outcome outcome) { m_outcome = std::move(outcome); }
    bool isAwaited() const { return m_outcome != nullptr; }
    void conclude(bool worked);  // tells who waits for it, once

    bool begin();
    // None: the message is a double, or says nothing to this exchange.
    std::optional<ExchangeAnswer> take(const IsakmpEnvelope& message, OctetView whole);

    enum class Expects { answer, nothing };
    void send(const Payloads& payloads, Expects expects, bool inClear = false);
    void finish();  // from now on it only answers doubles
    bool isOver() const { return m_isDone; }
    void after(Agenda::Clock::duration pause, Agenda::Step step) { m_timer.start(pause, std::move(step)); }

private:
    Octets& iv() { return m_isPhase1 ? m_sa.keys->iv : m_iv; }
    bool mayBeRead(const IsakmpHeader& header) const;
    void answerDouble();
    void repeat();

    IsakmpSa& m_sa;
    const ExchangeType m_type;
    const bool m_isPhase1;
    const uint32_t m_messageId;
    const std::unique_ptr<IkeExchange> m_exchange;
    IkeTransport& m_transport;
    Agenda::Step m_silence;
    Outcome m_outcome;
    Agenda::Timer m_timer;
    Octets m_iv;
    Octets m_lastReceived;
    Octets m_lastSent;
    int m_repeats = 0;
    int m_doubles = 0;
    bool m_isDone = false;
};

// A message of its own that nobody answers.
Octets informationalMessage(IsakmpSa& sa, Payloads payloads);
Octets vovoraKeepAlive(IsakmpSa& sa);
