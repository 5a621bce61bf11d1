// Looks for the call server that knows a visiting user. It asks up to 24 servers in VUMCIPADD at the same time, and the
// phone registers with the first server that confirms.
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

    // Begins the search. If all servers refuse the user, the screen says so. If some are silent, the search may first
    // begin again; if all stay silent, the phone restarts in the end.
    void start();
    bool isRunning() const { return m_limit.isRunning(); }
    // Takes every datagram from the RAS port while the search runs.
    void processDatagram(const CDSIPAddress& sender, std::span<const uint8_t> octets);
    void cancel();  // ends the search without a result

    bool isAtFoundServer() const { return m_isAtFoundServer; }  // the phone uses a server that this search has found
    void leaveFoundServer();                                    // puts the phone's own servers back into its list

private:
    struct Candidate {
        Candidate(const CDSIPAddress& where, Scheduler& scheduler) : address(where), timer(scheduler) {}
        CDSIPAddress address;
        std::vector<uint16_t> sequenceNumbers;  // of all requests sent to this server
        int asked = 0;                          // requests since the server last said that it needs more time
        bool hasRefused = false;
        Scheduler::Timer timer;  // runs as long as the server may still answer
    };

    Candidate* find(const CDSIPAddress& address);  // null when it is not among them
    void ask(Candidate& server);
    void dropOut(Candidate& server);  // waits for no answer from this server any more
    void onAllFailed();
    void fail();

    RasEndpoint& m_ras;
    std::list<Candidate> m_servers;
    bool m_isAtFoundServer = false;
    Scheduler::Timer m_limit;  // of the whole search
};
