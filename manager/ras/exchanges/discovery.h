// The first step of a registration: the phone asks a call server whether it may register there, and how.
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

    void reregisterNextPort();     // with the current server, now
    void registerWithCurrentGk();  // the same after a failure: it ends what is left of the registration, and pauses
    void registerWithGK();         // from the same port
    void onNewUser() { m_wrongKeys = 0, m_refusals = 0; }

    // Opens the next RAS port, or has the step try again later.
    bool openNextPort(void (*again)(RasEndpoint&));

    void processGCF(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void processGRJ(const h225::GatekeeperReject& reject);

    const CDSIPAddress& lastConfirmed() const { return m_confirmed; }

private:
    void accept(const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    void unlessProvenOtherwise(uint16_t sequenceNumber, std::function<void()> act);  // which no key has proved
    bool isSeenFromOwnPort(const h225::GatekeeperConfirm& confirm);
    void followRedirection(const CDSIPAddress& address);
    void onWrongKeys();
    void onRefused(h225::GatekeeperRejectReason reason);
    bool allRefuse() const;
    void goOnToRegister(const h225::GatekeeperConfirm& confirm);

    RasEndpoint& m_ras;
    CDSIPAddress m_confirmed;
    int m_wrongKeys = 0;    // in a row
    size_t m_refusals = 0;  // by servers that may know the user
    RasFailure m_lastRefusal{};
    bool m_hasUsedPort = false;
    bool m_confirmationWaits = false;  // for a proven answer in its place
};
