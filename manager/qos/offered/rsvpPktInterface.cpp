/*
 * Carries a reservation's messages between a raw RSVP socket and the agent, and turns its changes
 * of audio marking into messages for the audio task. Received datagrams go to the agent whole. For
 * each message sent, the IP option and the QoS values are set anew on the shared socket.
 */
#include "manager/qos/offered/rsvpPktInterface.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/net/socketQoS.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"
#include "platform/network/datagram.h"

RsvpPktInterface::RsvpPktInterface() : m_socket(openRawSocket(AF_INET, IPPROTO_RSVP, "RSVP")) {}

void RsvpPktInterface::receiveFor(RsvpAgent& agent) {
    std::array<uint8_t, 1500> buffer;
    if (const auto datagram = receiveDatagram(m_socket.get(), buffer, Deadline::in(0s)))
        agent.receive(datagram->octets);
}

void RsvpPktInterface::send(RsvpType type, OctetView message, uint32_t address) {
    constexpr uint8_t ROUTER_ALERT[] = {148, 4, 0, 0};
    constexpr int DSCP_SHIFT = 2;
    // Options stay on the socket between sends. A length of zero removes the one that an earlier
    // message has left.
    const socklen_t options = travelsToReceiver(type) ? sizeof ROUTER_ALERT : 0;
    if (setsockopt(m_socket.get(), IPPROTO_IP, IP_OPTIONS, ROUTER_ALERT, options) != 0)
        printLine("Cannot set Router Alert option");
    // The DSCP is the upper six bits of its octet: 40 becomes 160.
    setSocketQoS(m_socket.get(), setting<eDATA_L2QSIG>(), setting<eDATA_DSCPSIG>() << DSCP_SHIFT);
    if (!sendDatagram(m_socket.get(), message, SocketAddress::ofIPv4(address)))
        printLine("RsvpPktInterface: call to sendto failed");
}

void RsvpPktInterface::markAudio(int dscp) {
    sendToTask(TASK_AUDIO, CHANGE_AUDIO_DSCP, dscp);
}
