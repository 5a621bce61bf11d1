// The phone's registration with a call server: all its parts, which reach each other through this struct.
//
// The lock `libUserServices` guards them all. Nobody sleeps while holding it: what has to wait becomes a timer or a
// step on the scheduler. manager/ras/README.md says how the parts work together.
#pragma once

#include <atomic>
#include <span>
#include <string>

#include "core/log/tracedState.h"
#include "manager/ras/exchanges/admission.h"
#include "manager/ras/exchanges/discovery.h"
#include "manager/ras/exchanges/keepAlive.h"
#include "manager/ras/exchanges/parallelRas.h"
#include "manager/ras/exchanges/registration.h"
#include "manager/ras/exchanges/serverConnections.h"
#include "manager/ras/exchanges/switchInfo.h"
#include "manager/ras/exchanges/unregistration.h"
#include "manager/ras/failover/channelRecovery.h"
#include "manager/ras/failover/failover.h"
#include "manager/ras/failover/serverSearch.h"
#include "manager/ras/registration/notices.h"
#include "manager/ras/registration/rasDependencies.h"
#include "manager/ras/registration/rasState.h"
#include "manager/ras/registration/userLogin.h"
#include "manager/ras/serverData/buttonTable.h"
#include "manager/ras/serverData/serverQos.h"
#include "manager/ras/transport/rasRequests.h"
#include "manager/ras/transport/rasSecurity.h"
#include "manager/ras/transport/rasTransactions.h"

struct RasEndpoint : RasDependencies {
    RasEndpoint(const RasDependencies& dependencies, Scheduler& scheduler);

    // Takes a datagram from the RAS port. It is ignored unless it comes from the current server, or from one that is
    // being asked for a visiting user.
    void onDatagram(const CDSIPAddress& sender, uint16_t senderPort, std::span<const uint8_t> octets);
    // Where a message comes from: the server's RAS port, another port of its address, or the TLS connection.
    using Origin = RasTransactions::Origin;
    // Takes a RAS message of the current server and hands it to the part that deals with its kind.
    void processIncomingMsg(std::span<const uint8_t> octets, Origin origin);

    bool isRegistered() const { return isRegisteredState(state); }

    // Takes the next step toward a registration after a pause. An earlier step that still waits is dropped.
    void scheduleNextStep(Scheduler::Clock::duration pause, Scheduler::Step step) {
        m_nextStep.start(pause, std::move(step));
    }
    // Gives up all requests, the keep-alives and the next step. The signalling connection stays.
    void cancelActiveOperations();
    // Calls cancelActiveOperations(), closes the signalling connection, and ends a registration without telling the
    // server. Nothing more happens until UserLogin or Discovery begins anew.
    void stopRegistering();
    // Calls cancelActiveOperations(), and restarts the phone after the pause. Nothing cancels that, but calling this
    // again begins a new pause.
    void restartPhone(const std::string& reason, Scheduler::Clock::duration pause = {});

    RecursiveMutex libUserServices;
    Scheduler& scheduler;
    TracedState<RASState> state{LMM_RAS_ID, "registration", CURRENT_STATE_IDLE};
    std::atomic<bool> rebooting{false};  // a restart is due: no server is asked any more

    // --- What registration knows ---
    ClientInfo client;     // as whom the phone registers
    RASGkInfo server;      // the current server: its addresses, and what it can do
    LocalAddresses local;  // the phone's own addresses and ports
    RasSecurity security;  // how phone and server prove themselves to each other, and the keys
    ButtonTable buttons;   // the phone's buttons, as the server has described them
    ServerQos qos{*this};  // the VLAN and the priorities that the server wants

    // --- How it speaks with the server and the user ---
    RasRequests requests{client, server, local};  // fills in the requests
    RasTransactions transactions{*this};          // sends them, repeats them, and reads what comes
    Notices notices{*this};                       // shows the user what registration is doing

    // --- The steps of a registration ---
    UserLogin login{*this};                // decides who registers, and when
    ParallelRAS parallelDiscovery{*this};  // asks all servers for visiting users at once
    Discovery discovery{*this};            // asks one server whether the phone may register there
    Registration registration{*this};      // registers with the server that has agreed
    KeepAlive keepAlive{*this};            // keeps the registration from running out
    Admission admission{*this};            // asks a server with "TTS" (README.md) to open the signalling connection
    ServerConnections connections{*this};  // opens the signalling connection, or admits the one that the server opens
    SwitchInfo switchInfo{*this};          // asks the server for the types of the phone's buttons
    Unregistration unregistration{*this};  // ends the registration

    // --- What follows when a step fails ---
    ServerSearch search{*this};      // the list of servers, and the way along it
    Failover failover{*this};        // decides which server comes next after a failure
    ChannelRecovery channel{*this};  // looks for a server when the signalling channel is lost

private:
    Scheduler::Timer m_nextStep{scheduler};
    Scheduler::Timer m_restart{scheduler};
};
