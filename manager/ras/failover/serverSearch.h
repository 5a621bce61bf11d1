// Which call server the phone tries next: the list of servers in use, the time that each server gets, and the steps
// from one to the next.
//
// A server with "TTS" opens the signalling connection to the phone, and not the other way round.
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

    // For how long the phone keeps to a server that does not answer.
    SearchTime primarySearchTime;
    SearchTime otherSearchTime;         // for a server with "TTS" that is not the primary one
    SearchTime registrationSearchTime;  // for one that confirms a discovery, but answers no registration
    SearchTime& timeForCurrentServer() { return IsCurrentServerPrimary() ? primarySearchTime : otherSearchTime; }
    void restartPSTIfPrimary();  // restarts the primary search time if the current server is the primary one

    // --- The list in use ---
    GKAgent& servers() { return m_servers; }
    const GKAgent& servers() const { return m_servers; }
    // Whether the current server is the main one. With "TTS" the last registration tells, otherwise the list.
    bool IsCurrentServerPrimary() const;
    // ReceivedGatekeeperList() has brought a list, and the phone has not returned to the administrator's servers since.
    // A list of ReceivedGatekeeperListFromUpdate() does not count.
    bool alternateListActive() const { return m_alternateListActive; }

    void PrepareGkList();  // reads the administrator's servers, and uses them
    void UserLogoff();     // returns to the administrator's servers
    // A server has sent a list, during registration or later. It replaces the list in use, unless it is empty. The
    // current server stays the current one, even if the new list does not have it.
    void ReceivedGatekeeperList(const std::vector<h225::AlternateGK>& alternates);
    void ReceivedGatekeeperListFromUpdate(const std::vector<nsd::AlternateGatekeeper>& alternates);
    // Adds this address to the current server. The next requests go there.
    void ReceivedLoadBalancedServerAddress(const CDSIPAddress& address);

    // Makes this the current server, to which the next requests go. If the list does not have it, it comes first.
    void switchTo(const CDSIPAddress& address);
    // Like switchTo(), for the server of a visiting user. If the list does not have it, it becomes the only one.
    void visit(const CDSIPAddress& address);
    // Reads the administrator's servers again, but looks up no names. True: there is a new address, which is now the
    // current one. False: there is none, or the phone is at the server of a visiting user, and stays there.
    bool refreshServers();
    // With "TTS", lets only the current server open a signalling connection without TLS. A list that a server sends
    // later admits all servers in it. Without "TTS", lifts the limit.
    void admitCurrentServer();

    // --- Moving along the list ---
    // Moves to the next server that is not marked as refusing the phone; this may be the current one again. False:
    // there is none, so it has removed all marks and moved to the first server. Until useCurrentAddress() or
    // NextRegistration(), requests still go to the former server.
    bool nextServer();
    void restartAtMain();  // the next requests go to the main server; if it has refused the phone, to the next server
    void useCurrentAddress();   // the next requests go to the current address of the list
    bool backupSearch = false;  // the phone looks among the backup servers only

    // --- Trying ---
    // Where the next attempt to register is made. Sometimes IN_TURN and FROM_MAIN mean the same:
    // - with backupSearch, the next address of the backup servers;
    // - otherwise, during a call or the primary search time, the current server's next address.
    enum class Next {
        SAME_ADDRESS,
        IN_TURN,    // the server's next address; after its last address, or when the time is over, the next server
        FROM_MAIN,  // the main server
    };
    // Begins an attempt to register. Hangs up, except during a call at a server without "TTS".
    void NextRegistration(Next next);
    // Calls NextRegistration(SAME_ADDRESS). If the user is in no call, first forgets all ringing and held calls.
    void registerWithCurrent();
    void registerWithPrimary();  // makes the main server the current one, and calls registerWithCurrent()
    // Call it only with "TTS". Moves to the next address, and sends a keep-alive there instead of registering.
    void startKeepaliveAtNextAddress(GKAgent::Walk walk);

private:
    template <class Alternate>
    void replaceList(const std::vector<Alternate>& alternates);
    void moveOn(Next next);

    RasEndpoint& m_ras;
    GKAgent m_configured;  // by the administrator
    GKAgent m_servers;     // in use
    bool m_alternateListActive = false;
};
