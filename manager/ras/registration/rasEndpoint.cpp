#include "manager/ras/registration/rasEndpoint.h"

namespace {

template <class... Handlers>
struct Overloaded : Handlers... {
    using Handlers::operator()...;
};
template <class... Handlers>
Overloaded(Handlers...) -> Overloaded<Handlers...>;

}  // namespace

RasEndpoint::RasEndpoint(const RasDependencies& dependencies, Scheduler& schedulerToUse)
    : RasDependencies(dependencies),
      scheduler(schedulerToUse),
      security([this](RasSecurity::Session session) { link.useSession(std::move(session)); }) {}

void RasEndpoint::onDatagram(const CDSIPAddress& sender, uint16_t senderPort, std::span<const uint8_t> octets) {
    if (parallelDiscovery.isRunning())
        return parallelDiscovery.processDatagram(sender, octets);
    if (const ServerList* current = search.servers().currentList(); current && current->holds(sender))
        return processIncomingMsg(octets,
                                  senderPort == RASGkInfo::rasPort() ? Origin::SERVER_PORT : Origin::OTHER_PORT);
    transactions.logDropped("its sender is not in the server list");
}

void RasEndpoint::processIncomingMsg(std::span<const uint8_t> octets, Origin origin) {
    const std::optional<h225::RasMessage> message = transactions.receive(octets, origin);
    if (!message)
        return;
    // A single URQ ends the user's login, and its source address is easily forged.
    if (const auto* urq = std::get_if<h225::UnregistrationRequest>(&*message)) {
        if (origin == Origin::OTHER_PORT || !unregistration.isForThisPhone(*urq))
            return transactions.logDropped("URQ that is not for this phone, or not from its server's port");
        if (!unregistration.isAuthenticated(*urq, origin))
            return unregistration.verify(*urq);
    }
    failover.onServerResponse();
    std::visit(Overloaded{
                   [&](const h225::GatekeeperConfirm& gcf) { discovery.processGCF(gcf, octets); },
                   [&](const h225::GatekeeperReject& grj) { discovery.processGRJ(grj); },
                   [&](const h225::RegistrationConfirm& rcf) {
                       if (isRegistered())
                           keepAlive.processRCF(rcf);
                       else
                           registration.processRCF(rcf);
                   },
                   [&](const h225::RegistrationReject& rrj) {
                       if (!unregistration.executeVerifiedRequest())
                           registration.processRRJ(rrj);
                   },
                   [&](const h225::UnregistrationRequest& urq) { unregistration.processURQ(urq); },
                   [&](const h225::UnregistrationConfirm&) { unregistration.processUCF(); },
                   // The server no longer knows the phone.
                   [&](const h225::UnregistrationReject&) { unregistration.processUCF(); },
                   [&](const h225::AdmissionConfirm& acf) { admission.processACF(acf); },
                   [&](const h225::AdmissionReject& arj) { admission.processARJ(arj); },
                   [&](const h225::NonStandardMessage& nsm) { switchInfo.processNSM(nsm); },
                   [&](const h225::RequestInProgress& rip) {
                       if (rip.delay != 0)
                           transactions.extendWait(rip.requestSeqNum, std::chrono::milliseconds(rip.delay));
                   },
                   [&](const auto&) { transactions.logDropped("it is not for a phone"); },
               },
               *message);
}

void RasEndpoint::cancelActiveOperations() {
    m_nextStep.cancel();
    transactions.cancelRASRequests();
    keepAlive.stopBoth();
    parallelDiscovery.cancel();
    switchInfo.cancel();
}

void RasEndpoint::stopRegistering() {
    state = CURRENT_STATE_IDLE;
    cancelActiveOperations();
    channel.RestartSignalling();
}

void RasEndpoint::restartPhone(const std::string& reason, Scheduler::Clock::duration delay) {
    rebooting = true;
    cancelActiveOperations();
    m_restart.start(delay, [this, reason] { phone.restart(reason); });
}
