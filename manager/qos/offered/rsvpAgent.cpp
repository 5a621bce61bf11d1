/*
 * Connects a call to at most two RSVP sessions. The call setup creates the sender's, and the first
 * Path message from the network creates the receiver's. Later messages go to the session with the
 * same destination, and both sessions share the callbacks and the configuration.
 */
#include "manager/qos/offered/rsvpAgent.h"

#include "core/net/ipv6Address.h"
#include "platform/console/console.h"

namespace {

std::optional<uint32_t> ipv4Of(const MediaStreamMsg& stream) {
    std::string ipv4 = stream.remoteAddress;
    v4_mapped_string_to_v4(stream.remoteAddress, ipv4);
    return parseIPv4(ipv4);
}

// The session must exist. It handles the release event before it is destroyed.
void release(std::optional<RsvpSession>& session) {
    session->dispatch(RsvpEvent::CallRelease);
    session.reset();
}

}  // namespace

void RsvpAgent::setUpCall(const MediaStreamMsg& stream) {
    if (!m_config.rsvpEnabled || m_sender)
        return;
    const auto address = ipv4Of(stream);
    if (!address)
        return printLine("RSVP Not supported for IPV6 currently");
    m_sender =
        RsvpSession::ofSender(m_callbacks, m_config, {*address, stream.remotePort}, stream.localPort, stream.format);
    m_sender->dispatch(RsvpEvent::CallSetup);
}

void RsvpAgent::releaseCall(const MediaStreamMsg& stream) {
    // The far end's reservation may belong to another call, so its sender's address must match.
    if (m_receiver && m_receiver->record().sender.address == ipv4Of(stream))
        release(m_receiver);
    if (m_sender)
        release(m_sender);
}

void RsvpAgent::receive(OctetView ipDatagram) {
    const auto message = ParsePacket(ipDatagram);
    if (!message || (message->type == RsvpType::Path && !m_config.rsvpEnabled))
        return;
    if (message->type == RsvpType::Path && !m_receiver)
        m_receiver = RsvpSession::ofReceiver(m_callbacks, m_config, message->session);
    // A Path message for a second destination matches neither session and is dropped. The message
    // types double as event numbers.
    for (auto* session : {&m_receiver, &m_sender})
        if (*session && (*session)->record().session == message->session)
            return (*session)->dispatch(static_cast<RsvpEvent>(message->type), message->objects);
}

Deadline RsvpAgent::runTimers() {
    // A missing session never needs a timer.
    return earlier(m_sender ? m_sender->runTimers() : Deadline::never(),
                   m_receiver ? m_receiver->runTimers() : Deadline::never());
}
