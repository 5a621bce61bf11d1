// Opens the signalling connection, or admits the one that the server opens, and tells the registration of it. Usually
// the phone opens it. A server with the feature "TTS" opens it itself.
#pragma once

#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasDependencies.h"

struct RasEndpoint;

class ServerConnections {
public:
    explicit ServerConnections(RasEndpoint& ras) : m_ras(ras) {}

    // --- The phone opens it ---
    SignallingPlan plan() const;  // the addresses for the next connection
    void connect();               // begins to open it; onConnected, onConnectFailed or Failover::certFailed follows
    void onConnected();           // begins the keep-alives; with TLS, first registers through the connection
    void onConnectFailed();       // after a pause, Failover decides where the phone tries next

    // --- The server opens it ---
    bool admitsConnectionFrom(const CDSIPAddress& peer) const;  // false: the connection must be closed
    // Takes a connection that the server has opened. While an earlier one of these is open, call onSecondConnection()
    // instead. True: the previous connection's signalling channel goes on here. False: the phone must set up a new one.
    bool onFirstConnection(const CDSIPAddress& peer);
    void onChannelActive();  // from now on, the address that the connection has come from is the server's current one

    // Asks the server by a keep-alive whether it is still there. Then onServerAlive() or onServerTimeout() takes the
    // new connection or drops it.
    void onSecondConnection(const CDSIPAddress& peer);
    void onServerAlive();    // the server has answered: takes the new one only if it comes from its current address
    void onServerTimeout();  // the server has not answered: takes the new one
    void dropSecondConnection();  // if there is one

    // Call it when the phone sends an admission request or a keep-alive. Only then can the server's next connection
    // carry on the present signalling channel.
    void onRequestToServer() { m_hasAskedServer = true; }
    void reset();  // a new registration begins: the next connection carries on no channel

private:
    void adopt(const CDSIPAddress& peer);
    void adoptSecond(SignallingLink::Takeover how);

    RasEndpoint& m_ras;
    bool m_hadChannel = false;                 // during this registration
    bool m_hasAskedServer = false;             // since the last connection
    std::optional<CDSIPAddress> m_secondPeer;  // from where the second connection has come, while the phone holds it
    // Becomes the server's address when the channel is active. None: the address stays.
    std::optional<CDSIPAddress> m_newAddress;
};
