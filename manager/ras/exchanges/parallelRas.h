// Finds the call server that knows a visiting user. Asks up to 24 servers in the setting VUMCIPADD in parallel, and
// registers with the first one that confirms.
#pragma once

#include <list>
#include <span>
#include <vector>

#include "core/net/ipAddress.h"
#include "core/timers/scheduler.h"

struct RasEndpoint;

class ParallelRAS {
public:
    explicit ParallelRAS(RasEndpoint& ras);

    // Starts the search. If all servers refuse the user, the screen shows it. If some do not answer, the search may
    // first be repeated. If none ever answers, the phone finally restarts.
    void start();
    bool isRunning() const { return m_searchTimer.isRunning(); }
    // Handles all datagrams from the RAS port while the search is running.
    void processDatagram(const CDSIPAddress& sender, std::span<const uint8_t> octets);
    void cancel();  // ends the search without a result

    bool isAtFoundServer() const { return m_isAtFoundServer; }  // the phone uses a server that was found in this way
    void leaveFoundServer();                                    // restores the list of the phone's own servers

private:
    struct Candidate {
        Candidate(const CDSIPAddress& where, Scheduler& scheduler) : address(where), timer(scheduler) {}
        CDSIPAddress address;
        std::vector<uint16_t> sequenceNumbers;  // of all requests sent to this server
        int requestCount = 0;                   // since the server last asked for more time
        bool hasRefused = false;
        Scheduler::Timer timer;  // running while the server may still answer
    };

    Candidate* find(const CDSIPAddress& address);  // nullptr if it is not being asked
    void ask(Candidate& server);
    void stopWaitingFor(Candidate& server);
    void onAllFailed();
    void fail();

    RasEndpoint& m_ras;
    std::list<Candidate> m_servers;
    bool m_isAtFoundServer = false;
    Scheduler::Timer m_searchTimer;  // of the whole search
};
