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

    // Each of these asks the current server. If the server confirms, the phone registers there. If it refuses or stays
    // silent, Failover chooses the server that is asked next. With TerminalService::UNNAMED, the next RAS port is the
    // present one, if that is free.
    void registerWithGK();      // asks at once, from the present RAS port
    void reregisterNextPort();  // asks at once, from the next RAS port
    // Hangs up, except during a call at a server without "TTS". Asks after a pause, from the next RAS port.
    void registerWithCurrentGk();

    void onNewUser() { m_wrongKeys = 0, m_refusals = 0; }  // forgets how often servers have refused the former user

    // Opens the next RAS port. False: none is free. Just return then: `again` is called a second later.
    bool openNextPort(void (*again)(RasEndpoint&));

    // Takes the server's answer: a confirmation (GCF) or a refusal (GRJ). `octets` is the whole message, by which its
    // signature is checked.
    void processGCF(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void processGRJ(const h225::GatekeeperReject& reject);

    // The last server that has confirmed, or the one to which it has sent the phone. Empty: none yet.
    const CDSIPAddress& lastConfirmedServer() const { return m_confirmed; }

private:
    void accept(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void actUnlessProvenOtherwise(uint16_t sequenceNumber, std::function<void()> act);
    bool isSeenFromOwnPort(const h225::GatekeeperConfirm& confirm);
    void followRedirection(const CDSIPAddress& address);
    void onWrongKeys();
    void onRefused(h225::GatekeeperRejectReason reason);
    bool allRefuse() const;
    void continueToRegistration(const h225::GatekeeperConfirm& confirm);

    RasEndpoint& m_ras;
    CDSIPAddress m_confirmed;
    int m_wrongKeys = 0;    // confirmations in a row whose signature was wrong
    size_t m_refusals = 0;  // in a row, for other reasons than an unknown user
    RasFailure m_lastRefusal{};
    bool m_hasUsedPort = false;
    bool m_confirmationWaits = false;  // one without proof has come, and counts unless a proven answer follows it soon
};
