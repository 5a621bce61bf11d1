// Discovery, the first step of a registration: the phone asks a call server whether it may register there, and they
// agree on how to authenticate each other.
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

    // Each of these asks the current server. If the server confirms, the phone registers there. If it refuses or does
    // not answer, Failover selects the next server. A phone that works without a user (TerminalService::UNNAMED)
    // keeps its RAS port if that is free.
    void registerWithGK();      // asks at once, from the current RAS port
    void reregisterNextPort();  // asks at once, from the next RAS port
    // Hangs up, except during a call with a server without "TTS". Asks after a pause, from the next RAS port.
    void registerWithCurrentGk();

    void onNewUser() { m_wrongKeys = 0, m_refusals = 0; }  // resets the counts of refusals

    // Opens the next RAS port. If none is free, schedules `retry` and returns false: the caller should just return.
    bool openNextPort(void (*retry)(RasEndpoint&));

    // Handle the server's answer: a confirmation (GCF) or a refusal (GRJ). `octets` is the complete message, which is
    // needed to verify its signature.
    void processGCF(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void processGRJ(const h225::GatekeeperReject& reject);

    // Returns the last server that has confirmed, or the one to which it has redirected the phone. Empty if none yet.
    const CDSIPAddress& lastConfirmedServer() const { return m_lastConfirmedServer; }

private:
    void accept(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void deferUnauthenticated(uint16_t sequenceNumber, std::function<void()> act);
    bool isSeenFromOwnPort(const h225::GatekeeperConfirm& confirm);
    void followRedirection(const CDSIPAddress& address);
    void onWrongKeys();
    void onRefused(h225::GatekeeperRejectReason reason);
    bool allRefuse() const;
    void continueToRegistration(const h225::GatekeeperConfirm& confirm);

    RasEndpoint& m_ras;
    CDSIPAddress m_lastConfirmedServer;
    int m_wrongKeys = 0;    // consecutive confirmations with a wrong signature
    size_t m_refusals = 0;  // consecutive refusals for reasons other than an unknown user
    RasFailure m_lastRefusal{};
    bool m_hasUsedPort = false;
    // An unauthenticated confirmation has arrived. It is accepted unless an authenticated answer follows soon.
    bool m_hasUnauthenticatedConfirmation = false;
};
