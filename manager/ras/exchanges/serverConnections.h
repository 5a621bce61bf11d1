// What a new signalling connection means for the registration, whichever side has opened it.
#pragma once

#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasNeighbours.h"

struct RasEndpoint;

class ServerConnections {
public:
    explicit ServerConnections(RasEndpoint& ras) : m_ras(ras) {}

    SignallingPlan plan() const;
    void connect();
    void onConnected();
    void onConnectFailed();

    bool admitsConnectionFrom(const CDSIPAddress& peer) const;
    bool onFirstConnection(const CDSIPAddress& peer);  // true: the channel before goes on
    void onChannelActive();

    // A second one makes the phone ask whether its server is still there.
    void onSecondConnection(const CDSIPAddress& peer);
    void onServerIsThere();
    void onServerIsSilent();
    void dropSecondConnection();

    void onServerAsked() { m_serverAsked = true; }  // for admission, or by a keep-alive
    void forget();                                  // a new registration begins

private:
    void adopt(const CDSIPAddress& peer);
    void adoptSecond(SignallingLink::Takeover how);

    RasEndpoint& m_ras;
    bool m_hadChannel = false;
    bool m_serverAsked = false;
    std::optional<CDSIPAddress> m_secondPeer;
    std::optional<CDSIPAddress> m_newAddress;  // of the server, once the channel that came from there is active
};
