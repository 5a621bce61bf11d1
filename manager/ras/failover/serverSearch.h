// Decides which call server the phone tries next, from the list of servers in use and the time that each of them gets.
//
// A server with "TTS" (time to service) opens the signalling connection to the phone. With other servers, the phone
// opens it.
#pragma once

#include <vector>

#include "manager/ras/failover/gkAgent.h"
#include "manager/ras/failover/searchTime.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ServerSearch {
public:
    explicit ServerSearch(RasEndpoint& ras);

    // How long the phone keeps trying a server that does not answer.
    SearchTime primarySearchTime;
    SearchTime otherSearchTime;         // for a server with "TTS" that is not the primary one
    SearchTime registrationSearchTime;  // for one that confirms a discovery, but does not answer a registration
    SearchTime& timeForCurrentServer() { return IsCurrentServerPrimary() ? primarySearchTime : otherSearchTime; }
    void restartPSTIfPrimary();  // restarts primarySearchTime if the current server is the primary one

    // --- The list in use ---
    GKAgent& servers() { return m_servers; }
    const GKAgent& servers() const { return m_servers; }
    // Returns whether the current server is the main one, according to its module id with "TTS", otherwise according to
    // its identifier in the list.
    bool IsCurrentServerPrimary() const;
    // Returns true if ReceivedGatekeeperList() has stored a list, and the phone has not returned to the administrator's
    // servers since. ReceivedGatekeeperListFromUpdate() does not change this.
    bool alternateListActive() const { return m_alternateListActive; }

    void PrepareGkList();  // loads the administrator's servers, and uses them
    void UserLogoff();     // returns to the administrator's servers
    // A server has sent a list, during registration or later. It replaces the list in use, unless it is empty. The
    // current server stays the current one, even if the new list does not have it.
    void ReceivedGatekeeperList(const std::vector<h225::AlternateGK>& alternates);
    void ReceivedGatekeeperListFromUpdate(const std::vector<nsd::AlternateGatekeeper>& alternates);
    // Adds this address to the current server. The next requests are sent there.
    void ReceivedLoadBalancedServerAddress(const CDSIPAddress& address);

    // Makes this the current server, to which the next requests are sent. If the list does not have it, adds it in
    // front.
    void switchTo(const CDSIPAddress& address);
    // Like switchTo(), for the server of a visiting user. If the list does not have it, it replaces the list.
    void visit(const CDSIPAddress& address);
    // Loads the administrator's servers again, without resolving their names. Returns true if there is a new address,
    // which is now the current one. Returns false if there is none, or if the phone uses the server of a visiting user.
    bool refreshServers();
    // With "TTS", allows only the current server to open a signalling connection without TLS. If a server sends a list
    // later, all servers in it are allowed. Without "TTS", removes the restriction.
    void admitCurrentServer();

    // --- Moving along the list ---
    // Moves to the next server that is not marked as refusing the phone; this may be the current one again. If there is
    // none, clears all marks, moves to the first server, and returns false. Until useCurrentAddress() or
    // NextRegistration(), requests are still sent to the previous server.
    bool nextServer();
    // Sends the next requests to the main server or, if that has refused the phone, to the next server.
    void restartAtMain();
    void useCurrentAddress();   // sends the next requests to the current address of the list
    bool backupSearch = false;  // the phone only tries backup servers

    // --- Attempts ---
    // Where the phone makes the next attempt to register. In two cases, IN_TURN and FROM_MAIN mean the same:
    // - with backupSearch, the next address of the backup servers;
    // - otherwise, during a call or while primarySearchTime runs, the current server's next address.
    enum class Next {
        SAME_ADDRESS,
        IN_TURN,    // the server's next address; after its last one, or if the time has expired, the next server
        FROM_MAIN,  // the main server
    };
    // Starts an attempt to register. Hangs up, except during a call with a server without "TTS".
    void NextRegistration(Next next);
    // Calls NextRegistration(SAME_ADDRESS). Unless the user is in a call, first removes all ringing and held calls.
    void registerWithCurrent();
    void registerWithPrimary();  // makes the main server the current one, and calls registerWithCurrent()
    // Only with "TTS": moves to the next address, and sends a keep-alive there instead of registering.
    void startKeepaliveAtNextAddress(GKAgent::Advance advance);

private:
    template <class Alternate>
    void replaceList(const std::vector<Alternate>& alternates);
    void moveOn(Next next);

    RasEndpoint& m_ras;
    GKAgent m_configured;  // by the administrator
    GKAgent m_servers;     // in use
    bool m_alternateListActive = false;
};
