// The transport of one exchange: encrypts and decrypts its messages, retransmits the phone's last message, and detects
// retransmissions of the gateway. The IkeExchange handles the payloads.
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
    bool hasReceived() const { return !m_lastReceived.empty(); }  // true once the exchange has accepted a message

    // `step` runs when the gateway has not responded to the last retransmission. It may destroy the exchange.
    void onResponseTimeout(Scheduler::Step step) { m_onResponseTimeout = std::move(step); }

    // Only exchanges that the phone has initiated have an outcome handler, until it is called.
    void onOutcome(Outcome outcome) { m_outcome = std::move(outcome); }
    bool hasOutcomeHandler() const { return m_outcome != nullptr; }
    void reportOutcome(bool worked);  // calls the handler once, and removes it

    bool start();  // sends the first message; returns false if the phone cannot create it

    // Decrypts the message, passes it to the exchange, and returns the result for the caller to execute. Returns
    // std::nullopt if the message is a retransmission, cannot be decrypted or does not belong to this exchange. If its
    // payloads are malformed, the result contains only an `errorNotify`. `raw` is the message as received, with its
    // header.
    std::optional<ExchangeResult> handle(const IsakmpEnvelope& message, OctetView raw);

    // Sends a message, encrypted once there are keys unless `inClear` is set. With Expects::reply it is retransmitted
    // (but not over TCP), and the step of onResponseTimeout() runs if no reply arrives.
    enum class Expects { reply, nothing };
    void send(const Payloads& payloads, Expects expects, bool inClear = false);

    void finish();  // from now on only responds to retransmissions of the gateway's last message
    bool isFinished() const { return m_isFinished; }

    // Stops the retransmissions, and runs the step after the delay. send(), finish() and the next message that the
    // exchange accepts cancel the step.
    void runAfter(Scheduler::Clock::duration delay, Scheduler::Step step) { m_timer.start(delay, std::move(step)); }

private:
    Octets& iv() { return m_isPhase1 ? m_sa.keys->iv : m_iv; }
    bool isAcceptable(const IsakmpHeader& header) const;
    void answerDuplicate();  // sends the phone's last message again, since the gateway may have missed it
    void retransmit();

    IsakmpSa& m_sa;
    const ExchangeType m_type;
    const bool m_isPhase1;
    const uint32_t m_messageId;
    const std::unique_ptr<IkeExchange> m_exchange;
    IkeTransport& m_transport;
    Scheduler::Step m_onResponseTimeout;
    Outcome m_outcome;
    Scheduler::Timer m_timer;
    Octets m_iv;
    Octets m_lastReceived;
    Octets m_lastSent;
    int m_retransmissions = 0;
    int m_answeredDuplicates = 0;
    bool m_isFinished = false;
};

// These return complete messages, which need no ExchangeRunner.
Octets informationalMessage(IsakmpSa& sa, Payloads payloads);  // encrypted once there are keys
Octets vovoraKeepAlive(IsakmpSa& sa);  // the keep-alive of Vovora's gateways. Call it only when there are keys
