// Looks for the call server of a visiting user: asks all that come into question at once, and the first to confirm
// wins.
#pragma once

#include <list>
#include <span>
#include <vector>

#include "core/net/ipAddress.h"
#include "core/timers/agenda.h"

struct RasEndpoint;

class ParallelRAS {
public:
    explicit ParallelRAS(RasEndpoint& ras);

    void start();  // ends in an ordinary registration, or on the error screen
    bool runs() const { return m_limit.runs(); }
    void processDatagram(const CDSIPAddress& sender, std::span<const uint8_t> octets);
    void cancel();
    bool isAtFoundServer() const { return m_isAtFoundServer; }
    void leaveFoundServer();  // the next user is at home here

private:
    struct Candidate {
        Candidate(const CDSIPAddress& where, Agenda& agenda) : address(where), timer(agenda) {}
        CDSIPAddress address;
        std::vector<uint16_t> sequenceNumbers;  // of all its requests
        int asked = 0;                          // since it last asked for patience
        bool hasRefused = false;
        Agenda::Timer timer;  // runs while it is in the race
    };

    Candidate* find(const CDSIPAddress& address);
    void ask(Candidate& server);
    void dropOut(Candidate& server);
    void onNobodyLeft();
    void fail();

    RasEndpoint& m_ras;
    std::list<Candidate> m_servers;
    bool m_isAtFoundServer = false;
    Agenda::Timer m_limit;
};
