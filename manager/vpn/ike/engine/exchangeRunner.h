// Carries the messages of one exchange: encrypts and decrypts them, repeats the phone's latest message if need be,
// and recognises messages of the gateway that arrive twice. What the messages say is the work of the IkeExchange.
#pragma once

#include "core/timers/scheduler.h"
#include "manager/vpn/ike/engine/ikeTransport.h"
#include "manager/vpn/ike/exchanges/exchangeResult.h"
#include "manager/vpn/ike/message/isakmpReader.h"

class ExchangeRunner {
public:
    using Outcome = std::function<void(bool worked)>;

    // `messageId` is 0 in phase 1.
    ExchangeRunner(IsakmpSa& sa, ExchangeType type, uint32_t messageId, std::unique_ptr<IkeExchange> exchange,
                   Scheduler& scheduler, IkeTransport& transport);

    uint32_t messageId() const { return m_messageId; }
    IkeExchange& exchange() const { return *m_exchange; }
    ExchangeType type() const { return m_type; }
    bool hasReceived() const { return !m_lastReceived.empty(); }  // a message that the exchange has accepted

    // `step` runs when the gateway has not answered the last repetition either. It may destroy the exchange.
    void onResponseTimeout(Scheduler::Step step) { m_noAnswer = std::move(step); }

    // An exchange has an outcome handler when the phone has begun it for somebody who waits for the result.
    void onOutcome(Outcome outcome) { m_outcome = std::move(outcome); }
    bool hasOutcomeHandler() const { return m_outcome != nullptr; }
    void reportOutcome(bool worked);  // calls the handler once, and removes it

    bool start();  // sends the first message. False: the phone cannot make it

    // Decrypts the message, gives it to the exchange, and returns the answer, which the caller must carry out. None:
    // the message came twice, cannot be decrypted, or does not belong to this exchange. If its payloads are malformed,
    // the answer holds only a complaint. `whole` is the message as it came, with its header.
    std::optional<ExchangeResult> handle(const IsakmpEnvelope& message, OctetView whole);

    // Sends a message, encrypted as soon as there are keys, unless `inClear`. With Expects::answer it is repeated if
    // need be (not over TCP), and the step of onResponseTimeout() runs if no answer comes.
    enum class Expects { answer, nothing };
    void send(const Payloads& payloads, Expects expects, bool inClear = false);

    void finish();  // from now on the exchange only answers repetitions of the gateway's last message
    bool isFinished() const { return m_isFinished; }

    // Stops repeating the phone's message, and runs the step after the pause. send(), finish() and the next message
    // that the exchange accepts cancel the step.
    void after(Scheduler::Clock::duration pause, Scheduler::Step step) { m_timer.start(pause, std::move(step)); }

private:
    Octets& iv() { return m_isPhase1 ? m_sa.keys->iv : m_iv; }
    bool mayBeRead(const IsakmpHeader& header) const;
    void answerDuplicate();  // sends the phone's last message again
    void retransmit();

    IsakmpSa& m_sa;
    const ExchangeType m_type;
    const bool m_isPhase1;
    const uint32_t m_messageId;
    const std::unique_ptr<IkeExchange> m_exchange;
    IkeTransport& m_transport;
    Scheduler::Step m_noAnswer;
    Outcome m_outcome;
    Scheduler::Timer m_timer;
    Octets m_iv;
    Octets m_lastReceived;
    Octets m_lastSent;
    int m_retransmissions = 0;
    int m_answeredDuplicates = 0;
    bool m_isFinished = false;
};

// These make complete messages that need no ExchangeRunner.
Octets informationalMessage(IsakmpSa& sa, Payloads payloads);  // encrypted as soon as there are keys
Octets vovoraKeepAlive(IsakmpSa& sa);  // the keep-alive that Vovora's gateways want. Call it only when there are keys
