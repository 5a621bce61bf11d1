// All that belongs to the phone's registration. The parts reach each other through it.
//
// One lock guards them all, and nothing sleeps under it: what has to wait goes on the agenda.
#pragma once

#include <atomic>
#include <span>
#include <string>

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
#include "manager/ras/registration/rasNeighbours.h"
#include "manager/ras/registration/rasState.h"
#include "manager/ras/registration/userLogin.h"
#include "manager/ras/serverData/buttonTable.h"
#include "manager/ras/serverData/serverQos.h"
#include "manager/ras/transport/rasRequests.h"
#include "manager/ras/transport/rasSecurity.h"
#include "manager/ras/transport/rasTransactions.h"

struct RasEndpoint : RasNeighbours {
    RasEndpoint(const RasNeighbours& neighbours, Agenda& agenda);

    void onDatagram(const CDSIPAddress& sender, uint16_t senderPort, std::span<const uint8_t> octets);
    using Origin = RasTransactions::Origin;
    void processIncomingMsg(std::span<const uint8_t> octets, Origin origin);

    bool isRegistered() const { return isRegisteredState(state); }

    // The next step toward a registration. There is only one: a later decision replaces an earlier one.
    void after(Agenda::Clock::duration pause, Agenda::Step step) { m_nextStep.start(pause, std::move(step)); }
    void cancelActiveOperations();  // no request is repeated, no keep-alive sent and no next step taken
    void giveUp();                  // and the channel is closed: it is the user's turn
    void restartPhone(const std::string& reason, Agenda::Clock::duration pause = {});  // which nothing stops

    RecursiveMutex libUserServices;
    Agenda& agenda;
    std::atomic<RASState> state{CURRENT_STATE_IDLE};
    std::atomic<bool> rebooting{false};

    // --- What it knows ---
    ClientInfo client;
    RASGkInfo server;
    LocalAddresses local;
    RasSecurity security;
    ButtonTable buttons;
    ServerQos qos{*this};

    // --- How it speaks ---
    RasRequests requests{client, server, local};
    RasTransactions transactions{*this};
    Notices notices{*this};

    // --- What it does ---
    UserLogin login{*this};
    ParallelRAS parallelDiscovery{*this};
    Discovery discovery{*this};
    Registration registration{*this};
    KeepAlive keepAlive{*this};
    Admission admission{*this};
    ServerConnections connections{*this};
    SwitchInfo switchInfo{*this};
    Unregistration unregistration{*this};

    // --- What it does when that fails ---
    ServerSearch search{*this};
    Failover failover{*this};
    ChannelRecovery channel{*this};

private:
    Agenda::Timer m_nextStep{agenda};
    Agenda::Timer m_restart{agenda};
};
