// RSVP's raw socket, and its word to the audio.
#pragma once

#include "manager/qos/rsvp/rsvpAgent.h"
#include "platform/files/descriptor.h"

class RsvpPktInterface : public RsvpEffects {
public:
    RsvpPktInterface();

    int descriptor() const { return m_socket.get(); }  // -1 without the right to it
    void receiveFor(RsvpAgent& agent);                 // one datagram

    void send(RsvpType type, OctetView message, uint32_t address) override;
    void markAudio(int dscp) override;

private:
    const Descriptor m_socket;
};
