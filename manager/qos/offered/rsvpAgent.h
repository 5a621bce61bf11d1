// Reserves bandwidth for a call: one reservation for the phone's own stream, and one for the far end's.
//
// The phone does not use it.
#pragma once

#include "manager/qos/offered/rsvpSession.h"

class RsvpAgent {
public:
    RsvpAgent(RsvpCallbacks& callbacks, const QosConfig& config) : m_callbacks(callbacks), m_config(config) {}

    // Asks for a reservation for the phone's own stream, unless there is one or RSVP is off. Only for IPv4.
    void setUpCall(const MediaStreamMsg& stream);
    // Gives up the reservation for the phone's own stream. If the far end's stream belongs to this call, also gives up
    // the reservation for that.
    void releaseCall(const MediaStreamMsg& stream);
    void receive(OctetView ipDatagram);  // acts on a message of RSVP
    Deadline runTimers();                // answers when to call it again; the functions above can make that earlier

    // The state of the reservation for the far end's stream. 0: there is none; 2: asked for; 3: refused or lost;
    // 4: reserved.
    int receiverStatus() const { return m_receiver ? m_receiver->StatusCode() : 0; }

private:
    RsvpCallbacks& m_callbacks;
    const QosConfig& m_config;
    std::optional<RsvpSession> m_sender, m_receiver;
};
