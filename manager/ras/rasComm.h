// The phone's registration with its call server, as the rest of the phone sees it.
//
// Any task may call. The questions at the top never wait. All else takes the lock `libUserServices`, under which
// registration in turn calls the signalling link, the login screens, the call manager and the audio: so the caller must
// hold none of their locks.
#pragma once

#include <cstdint>
#include <mutex>
#include <span>

#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/registration/rasState.h"
#include "manager/ras/registration/signallingPlan.h"
#include "platform/tasks/mutex.h"

namespace nsd {
struct LoginInfoUpdate;
}
struct RasEndpoint;

class CRASComm {
public:
    static CRASComm* getInstance();  // never null

    // --- Without waiting ---
    RASState state() const;
    bool isRegistered() const { return isRegisteredState(state()); }
    bool isTtsActive() const;  // the server opens the signalling connection
    uint32_t moduleId() const;
    void restartLoginTimer();  // the user is typing: unnamed registration waits another minute
    void forceOnHook();
    void onNewAddress(bool takesExtensionOver);  // of the phone, which registers from there
    void requestSwitchInfo();  // asks for the types of the buttons, and hands them to the call manager
    void onRtpSessionEnded();  // QoS values that have waited for it come into force

    // For several calls between which no message of the server may be handled.
    [[nodiscard]] std::unique_lock<RecursiveMutex> lock();

    // --- The user ---
    // Waits up to six seconds for the server's answer, so not under lock().
    void logOffPhone(bool asksForLogin);
    // An IPv4 address with the first octet in the most significant byte; whether the server in use has it.
    bool usesServer(uint32_t address);

    // --- The signalling connection ---
    SignallingPlan signallingPlan();
    LinkKeepAlive linkKeepAlive();
    void onConnected();                       // the phone has opened it
    void onConnectFailed();                   // moves on to the next server a second later
    void certFailed(CertificateFault fault);  // it is refused: the next server, or the error screen
    void certNoLongerValid();                 // it has not passed when it was checked again: the same server once more

    // The server opens it. One that is not admitted is closed.
    bool admitsConnectionFrom(const CDSIPAddress& peer);
    // True when it carries on the channel of the one before: then it needs no Setup, and is active at once.
    bool onFirstConnection(const CDSIPAddress& peer);
    // To be held unread until registration has it take over or has it dropped.
    void onSecondConnection(const CDSIPAddress& peer);

    // --- From the call server, over that connection ---
    void processIncomingMsg(std::span<const uint8_t> message);      // a RAS message inside of TLS
    void applyLoginInfoUpdate(const nsd::LoginInfoUpdate& update);  // not under lock(): it may wait for the screen

private:
    explicit CRASComm(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};
