// Reserves bandwidth for a call: one reservation for the phone's own stream, and one for the far end's.
//
// Currently unused.
#pragma once

#include "manager/qos/offered/rsvpSession.h"

class RsvpAgent {
public:
    RsvpAgent(RsvpCallbacks& callbacks, const QosConfig& config) : m_callbacks(callbacks), m_config(config) {}

    // Requests a reservation for the phone's own stream. Does nothing if there is one, RSVP is disabled, or the
    // stream uses IPv6.
    void setUpCall(const MediaStreamMsg& stream);
    // Releases the reservation for the phone's own stream, and that for the far end's stream if it belongs to this
    // call.
    void releaseCall(const MediaStreamMsg& stream);
    void receive(OctetView ipDatagram);  // handles an RSVP message
    Deadline runTimers();                // returns when to call it again; the functions above can make that earlier

    // The state of the reservation for the far end's stream. 0: none; 2: requested; 3: refused or lost; 4: reserved.
    int receiverStatus() const { return m_receiver ? m_receiver->StatusCode() : 0; }

private:
    RsvpCallbacks& m_callbacks;
    const QosConfig& m_config;
    std::optional<RsvpSession> m_sender, m_receiver;
};
