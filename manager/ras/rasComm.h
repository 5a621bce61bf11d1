// The phone's registration with its call server, as an interface for the rest of the phone.
//
// Thread-safe. The first group of functions does not block. All others take the lock `libUserServices`. Under this
// lock, registration itself calls the signalling link, the login screens, the call manager and the audio, so the caller
// must not hold any of their locks.
#pragma once

#include <cstdint>
#include <mutex>
#include <span>

#include "manager/ras/registration/connectionParameters.h"
#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/registration/rasState.h"
#include "platform/tasks/mutex.h"

namespace nsd {
struct LoginInfoUpdate;
}
struct RasEndpoint;

class CRASComm {
public:
    static CRASComm* getInstance();  // never nullptr

    // --- Do not block ---
    RASState state() const;
    bool isRegistered() const { return isRegisteredState(state()); }
    bool isTtsActive() const;  // the server opens the signalling connection to the phone
    // Identifies the server: its kind in the upper 16 bits, its cluster in the lower 16 bits. 0 until it is known.
    uint32_t moduleId() const;
    void restartLoginTimer();  // call when the user types: the login screen stays for another minute
    void forceOnHook();        // as if the user had hung up
    // Call when the phone's IP address has changed. Ends the current call. If the phone was registered or searching for
    // a server, it registers again. takesOverExtension: even if the server believes that another phone has the
    // extension.
    void onNewAddress(bool takesOverExtension);
    void requestSwitchInfo();  // requests the types of the buttons from the server, for the call manager
    void onRtpSessionEnded();  // call when the audio stream has ended: applies the packet priorities that waited for it

    // Keeps the server's messages from being handled during several calls of these functions.
    [[nodiscard]] std::unique_lock<RecursiveMutex> lock();

    // --- The user ---
    // Hangs up, logs the user off, and waits up to six seconds for the server's reply. The caller must not hold lock().
    // promptForLogin: also clears the stored user, and shows the login screen. Otherwise the caller logs in the next
    // user or restarts the phone.
    void logOffPhone(bool promptForLogin);
    // Returns whether the current server has this IPv4 address, in host byte order. The phone need not be registered
    // there.
    bool usesServer(uint32_t address);

    // --- The signalling connection, opened by the phone ---
    ConnectionParameters connectionParameters();  // the addresses for the next connection
    LinkKeepAlive linkKeepAlive();                // its TCP keep-alive parameters
    void onConnected();                           // call when the connection is open
    void onConnectFailed();  // after a pause, the phone registers again, usually at another address
    // Call when a certificate was refused. The phone tries the next server, or shows that it trusts none.
    void certFailed(CertificateFault fault);
    // Call when the server's certificate has expired or was revoked. The phone registers there again.
    void certNoLongerValid();

    // --- The signalling connection, opened by the server ---
    // Returns true if the phone is registered with a server that opens the connection, and the peer is in its list of
    // servers. Otherwise the connection must be closed.
    bool admitsConnectionFrom(const CDSIPAddress& peer);
    // Call when the phone has accepted this connection. Returns true if the previous connection's signalling channel
    // continues on it, or false if the phone must open a new channel with a Setup message.
    bool onFirstConnection(const CDSIPAddress& peer);
    // Call for a second connection while the first is open. The link must not read from the second one until
    // registration adopts or drops it.
    void onSecondConnection(const CDSIPAddress& peer);

    // --- Messages from the call server on that connection ---
    void processIncomingMsg(std::span<const uint8_t> message);  // a RAS message received through TLS
    // Applies a change to the current login, such as another extension or language. The caller must not hold lock(),
    // since this may wait for "tUIMgr" for up to half a minute.
    void applyLoginInfoUpdate(const nsd::LoginInfoUpdate& update);

private:
    explicit CRASComm(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};
