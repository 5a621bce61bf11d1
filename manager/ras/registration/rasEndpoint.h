// The phone's registration with a call server: all its parts, which use each other through this struct.
//
// The lock `libUserServices` guards all of them. Do not sleep while holding it: use a timer or a step on the scheduler.
// manager/ras/README.md describes how the parts work together.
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

    // Handles a datagram from the RAS port. Ignores it unless it is from the current server, or from one that is being
    // asked for a visiting user.
    void onDatagram(const CDSIPAddress& sender, uint16_t senderPort, std::span<const uint8_t> octets);
    // The source of a message: the server's RAS port, another port of its address, or the TLS connection.
    using Origin = RasTransactions::Origin;
    // Passes a RAS message from the current server to the part that handles its kind.
    void processIncomingMsg(std::span<const uint8_t> octets, Origin origin);

    bool isRegistered() const { return isRegisteredState(state); }

    // Schedules the next step of a registration, in place of the step that is currently scheduled, if any.
    void scheduleNextStep(Scheduler::Clock::duration delay, Scheduler::Step step) {
        m_nextStep.start(delay, std::move(step));
    }
    // Cancels all requests, the keep-alives and the next step. The signalling connection stays open.
    void cancelActiveOperations();
    // Calls cancelActiveOperations(), closes the signalling connection, and ends a registration without notifying the
    // server. Nothing more happens until UserLogin or Discovery starts again.
    void stopRegistering();
    // Calls cancelActiveOperations(), and restarts the phone after the delay. This cannot be cancelled, but another
    // call starts a new delay.
    void restartPhone(const std::string& reason, Scheduler::Clock::duration delay = {});

    RecursiveMutex libUserServices;
    Scheduler& scheduler;
    TracedState<RASState> state{LMM_RAS_ID, "registration", CURRENT_STATE_IDLE};
    std::atomic<bool> rebooting{false};  // a restart is scheduled: no further server is asked

    // --- Data ---
    ClientInfo client;     // the user as whom the phone registers
    RASGkInfo server;      // the current server: its addresses and features
    LocalAddresses local;  // the phone's own addresses and ports
    RasSecurity security;  // how phone and server authenticate each other, and the keys
    ButtonTable buttons;   // the phone's buttons, as configured on the server
    ServerQos qos{*this};  // the VLAN and the priorities that the server requires

    // --- Communication with the server and the user ---
    RasRequests requests{client, server, local};  // creates the requests
    RasTransactions transactions{*this};          // sends and retransmits them, and decodes received messages
    Notices notices{*this};                       // shows the user the progress

    // --- The steps of a registration ---
    UserLogin login{*this};                // decides which user registers, and when
    ParallelRAS parallelDiscovery{*this};  // finds the server of a visiting user: sends all of them a GRQ
    Discovery discovery{*this};            // asks one server whether the phone may register there (GRQ)
    Registration registration{*this};      // registers with the server that has confirmed (RRQ)
    KeepAlive keepAlive{*this};            // keeps the registration from expiring, with further RRQs
    Admission admission{*this};            // asks a "TTS" server (README.md) to open the signalling connection (ARQ)
    ServerConnections connections{*this};  // opens the signalling connection, or accepts the server's
    SwitchInfo switchInfo{*this};          // requests the button types from the server (the "switch")
    Unregistration unregistration{*this};  // ends the registration (URQ)

    // --- What happens when a step fails ---
    ServerSearch search{*this};      // the list of servers, and which one is tried next
    Failover failover{*this};        // decides where to try again after a failure
    ChannelRecovery channel{*this};  // looks for a server after the signalling channel was lost

private:
    Scheduler::Timer m_nextStep{scheduler};
    Scheduler::Timer m_restart{scheduler};
};
