// What a new signalling connection means for the registration. Usually the phone opens it, with "TTS" the server does.
#pragma once

#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasNeighbours.h"

struct RasEndpoint;

class ServerConnections {
public:
    explicit ServerConnections(RasEndpoint& ras) : m_ras(ras) {}

    // --- The phone opens it ---
    SignallingPlan plan() const;  // for the next connection
    void connect();
    void onConnected();
    void onConnectFailed();

    // --- The server opens it ---
    bool admitsConnectionFrom(const CDSIPAddress& peer) const;  // false: the connection must be closed
    // True when the new connection carries on the signalling channel of the last one.
    bool onFirstConnection(const CDSIPAddress& peer);
    void onChannelActive();

    // While there is a connection, another one has come. The phone asks its server by a keep-alive whether it is still
    // there, and then takes the new connection or drops it.
    void onSecondConnection(const CDSIPAddress& peer);
    void onServerIsThere();
    void onServerIsSilent();
    void dropSecondConnection();

    void onServerAsked() { m_serverAsked = true; }  // the phone has sent an admission request or a keep-alive
    void forget();                                  // a new registration begins

private:
    void adopt(const CDSIPAddress& peer);
    void adoptSecond(SignallingLink::Takeover how);

    RasEndpoint& m_ras;
    bool m_hadChannel = false;                 // during this registration
    bool m_serverAsked = false;                // since the last connection
    std::optional<CDSIPAddress> m_secondPeer;  // from where the second connection has come, while the phone holds it
    // The connection has come from another address of the server: it becomes the current one once the channel is
    // active.
    std::optional<CDSIPAddress> m_newAddress;
};
