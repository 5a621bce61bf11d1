// Which call server the phone tries next: the list in use, the times that it stays with one, and the steps from one to
// the next.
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

    SearchTime pst;      // with the primary server
    SearchTime pmt;      // with any other
    SearchTime qkpTime;  // with one that confirms a discovery but answers no registration
    SearchTime& timeForCurrentServer() { return IsCurrentServerPrimary() ? pst : pmt; }
    void restartPSTIfPrimary();

    // --- The list ---
    GKAgent& servers() { return m_servers; }
    const GKAgent& servers() const { return m_servers; }
    bool IsCurrentServerPrimary() const;
    bool alternateListActive() const { return m_alternateListActive; }  // it came from a server

    void PrepareGkList();
    void UserLogoff();
    void ReceivedGatekeeperList(const std::vector<h225::AlternateGK>& alternates);
    void ReceivedGatekeeperListFromUpdate(const std::vector<nsd::AlternateGatekeeper>& alternates);
    void ReceivedLoadBalancedServerAddress(const CDSIPAddress& address);
    void turnTo(const CDSIPAddress& address);  // of the user of a USB drive; it comes first if the list has it not
    void visit(const CDSIPAddress& address);   // of a visiting user; it replaces a list that has it not
    bool followMovedServers();                 // to where the administrator's names lead by now
    void admitCurrentServer();                 // through the packet filter, if it opens connections

    // --- Moving along it ---
    bool nextServer();  // false when all have refused the phone; they all count again then
    void restartAtMain();
    void takeCurrentAddress();
    bool backupSearch = false;  // it does not return to a main server

    // --- Trying ---
    enum class Next { SAME_ADDRESS, IN_TURN, FROM_MAIN };
    void NextRegistration(Next next);
    void registerWithCurrent();
    void registerWithPrimary();
    void startKeepaliveAtNextAddress(GKAgent::Walk walk);

private:
    template <class Alternate>
    void replaceList(const std::vector<Alternate>& alternates);
    void moveOn(Next next);

    RasEndpoint& m_ras;
    GKAgent m_configured;
    GKAgent m_servers;
    bool m_alternateListActive = false;
};
