// Discovery, the first step of a registration: the phone asks a call server whether it may register there, and how each
// proves itself to the other.
#pragma once

#include <functional>
#include <span>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Discovery {
public:
    explicit Discovery(RasEndpoint& ras) : m_ras(ras) {}

    // Each of these asks the current server. The others follow if need be, and registration after a confirmation.
    void reregisterNextPort();     // at once, from the next RAS port
    void registerWithCurrentGk();  // the same after a failure: pauses before it asks
    void registerWithGK();         // at once, from the present port

    void onNewUser() { m_wrongKeys = 0, m_refusals = 0; }

    // Opens the next RAS port. False: none is free, and `again` is called a second later.
    bool openNextPort(void (*again)(RasEndpoint&));

    // The server's answer: a confirmation (GCF) or a refusal (GRJ). `octets` is the whole message, for its signature.
    void processGCF(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void processGRJ(const h225::GatekeeperReject& reject);

    const CDSIPAddress& lastConfirmedServer() const { return m_confirmed; }  // the last one to confirm a discovery

private:
    void accept(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void actUnlessProvenOtherwise(uint16_t sequenceNumber, std::function<void()> act);
    bool isSeenFromOwnPort(const h225::GatekeeperConfirm& confirm);
    void followRedirection(const CDSIPAddress& address);
    void onWrongKeys();
    void onRefused(h225::GatekeeperRejectReason reason);
    bool allRefuse() const;
    void goOnToRegister(const h225::GatekeeperConfirm& confirm);

    RasEndpoint& m_ras;
    CDSIPAddress m_confirmed;
    int m_wrongKeys = 0;    // confirmations in a row whose signature was wrong
    size_t m_refusals = 0;  // in a row, for other reasons than an unknown user
    RasFailure m_lastRefusal{};
    bool m_hasUsedPort = false;
    bool m_confirmationWaits = false;  // one without proof has come, and counts unless a proven answer follows it soon
};
