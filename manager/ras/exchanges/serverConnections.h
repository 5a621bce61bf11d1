// Opens the signalling connection, or accepts the one that the server opens, and continues the registration. Usually
// the phone opens the connection. A server with "TTS" (time to service) opens it itself.
#pragma once

#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasDependencies.h"

struct RasEndpoint;

class ServerConnections {
public:
    explicit ServerConnections(RasEndpoint& ras) : m_ras(ras) {}

    // --- The phone opens it ---
    ConnectionParameters parameters() const;  // the addresses for the next connection
    void connect();          // starts to open it; onConnected, onConnectFailed or Failover::certFailed follows
    void onConnected();      // starts the keep-alives; with TLS, first registers through the connection
    void onConnectFailed();  // after a pause, Failover selects the next server

    // --- The server opens it ---
    bool admitsConnectionFrom(const CDSIPAddress& peer) const;  // if false, close the connection
    // Accepts a connection that the server has opened. If a previous one is still open, call onSecondConnection()
    // instead. Returns true if the signalling channel of the previous connection continues on this one, false if the
    // phone must set up a new channel.
    bool onFirstConnection(const CDSIPAddress& peer);
    void onChannelActive();  // the peer address of the connection becomes the server's current one

    // Sends a keep-alive to check whether the server is still available. Then onServerAlive() or onServerTimeout()
    // accepts or drops the new connection.
    void onSecondConnection(const CDSIPAddress& peer);
    void onServerAlive();         // the server has answered: accepts the new one only if it is from its current address
    void onServerTimeout();       // the server has not answered: accepts the new one
    void dropSecondConnection();  // if there is one

    // Call when the phone sends an admission request or a keep-alive. Only then can the current signalling channel
    // continue on the server's next connection.
    void onRequestToServer() { m_hasAskedServer = true; }
    void reset();  // a new registration starts: the next connection needs a new channel

private:
    void adopt(const CDSIPAddress& peer);
    void adoptSecond(SignallingLink::Takeover how);

    RasEndpoint& m_ras;
    bool m_hadChannel = false;                 // during this registration
    bool m_hasAskedServer = false;             // since the last connection
    std::optional<CDSIPAddress> m_secondPeer;  // of the second connection, until it is accepted or dropped
    // Becomes the server's address when the channel is active. std::nullopt if the address stays the same.
    std::optional<CDSIPAddress> m_newAddress;
};
