// Sends and receives the messages of RSVP, and sets the priority mark of the call's packets. The phone does not use it:
// no call reserves bandwidth.
#pragma once

#include "manager/qos/offered/rsvpAgent.h"
#include "platform/files/descriptor.h"

class RsvpPktInterface : public RsvpCallbacks {
public:
    RsvpPktInterface();

    int descriptor() const { return m_socket.get(); }  // -1: the phone lacks the right to such a socket
    void receiveFor(RsvpAgent& agent);  // hands one datagram to the agent, if one has come; does not wait

    // `address` is an IPv4 address with its first octet in the most significant byte.
    void send(RsvpType type, OctetView message, uint32_t address) override;
    void markAudio(int dscp) override;

private:
    const Descriptor m_socket;
};
