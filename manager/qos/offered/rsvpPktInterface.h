// Sends and receives RSVP messages, and sets the DSCP of the call's packets. Currently unused, since no call reserves
// bandwidth.
#pragma once

#include "manager/qos/offered/rsvpAgent.h"
#include "platform/files/descriptor.h"

class RsvpPktInterface : public RsvpCallbacks {
public:
    RsvpPktInterface();

    int descriptor() const { return m_socket.get(); }  // -1 if the phone has no permission for raw sockets
    void receiveFor(RsvpAgent& agent);                 // passes one datagram to the agent, if any; does not block

    // `address` is IPv4, in host byte order.
    void send(RsvpType type, OctetView message, uint32_t address) override;
    void markAudio(int dscp) override;

private:
    const Descriptor m_socket;
};
