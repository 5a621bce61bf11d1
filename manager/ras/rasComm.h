// The phone's registration with its call server, as the rest of the phone uses it.
//
// Any task may call. The first group of functions never waits. All others take the lock `libUserServices`. Under this
// lock registration itself calls the signalling link, the login screens, the call manager and the audio, so the caller
// must hold none of their locks.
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
    bool isTtsActive() const;  // the server opens the signalling connection to the phone
    // Names the server: its kind in the upper 16 bits, its cluster in the lower ones. 0 until a server tells it.
    uint32_t moduleId() const;
    void restartLoginTimer();  // the user is typing: the login screen stays for another minute
    void forceOnHook();        // as if the user had hung up
    // The phone has another IP address. A call ends. If the phone was registered or looking for a server, it registers
    // from there.
    // takesOverExtension: also if the server believes that another phone has the extension.
    void onNewAddress(bool takesOverExtension);
    void requestSwitchInfo();  // asks the server for the types of the buttons; the call manager gets them
    void onRtpSessionEnded();  // the speech of a call has ended: applies priorities that had to wait for that

    // For several calls between which no message of the server may be handled.
    [[nodiscard]] std::unique_lock<RecursiveMutex> lock();

    // --- The user ---
    // Hangs up, logs the user off, and waits up to six seconds for the server's answer. The caller must not hold
    // lock(). asksForLogin: also forgets the user, and shows the login screen. Otherwise the caller logs the next user
    // in, or restarts the phone.
    void logOffPhone(bool asksForLogin);
    // Whether the current server has this IPv4 address, with its first octet the most significant. The phone need not
    // be registered there.
    bool usesServer(uint32_t address);

    // --- The signalling connection, opened by the phone ---
    SignallingPlan signallingPlan();  // the addresses for the next connection
    LinkKeepAlive linkKeepAlive();    // how TCP is to watch it
    void onConnected();               // tells registration that the connection is open
    void onConnectFailed();           // after a pause, the phone registers anew, usually at another address
    // A certificate is refused. The phone tries the next server, or says on its screen that none can be trusted.
    void certFailed(CertificateFault fault);
    void certNoLongerValid();  // the server's certificate has expired or was revoked: registers there anew

    // --- The same, opened by the server ---
    // Whether the phone is registered with a server that opens the connection, and has the peer on its list of servers.
    // False: the connection must be closed.
    bool admitsConnectionFrom(const CDSIPAddress& peer);
    // The phone takes this connection. True: the signalling channel of the last connection simply goes on here. False:
    // the phone must begin a new channel, by a Setup message.
    bool onFirstConnection(const CDSIPAddress& peer);
    // For a second connection beside the first. The link must keep it unread until registration adopts or drops it.
    void onSecondConnection(const CDSIPAddress& peer);

    // --- Messages of the call server on that connection ---
    void processIncomingMsg(std::span<const uint8_t> message);  // a RAS message inside of TLS
    // Applies a change to the present login, such as another extension or language. The caller must not hold lock():
    // this may wait for "tUIMgr", half a minute at most.
    void applyLoginInfoUpdate(const nsd::LoginInfoUpdate& update);

private:
    explicit CRASComm(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};
