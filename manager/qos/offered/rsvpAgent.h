// Reserves bandwidth for a call: one reservation for the phone's own stream, and one for the far end's.
//
// The phone does not use it, so no call reserves bandwidth.
#pragma once

#include "manager/qos/offered/rsvpSession.h"

class RsvpAgent {
public:
    RsvpAgent(RsvpEffects& effects, const QosConfig& config) : m_effects(effects), m_config(config) {}

    void setUpCall(const MediaStreamMsg& stream);    // asks for the phone's own stream, if RSVP is enabled
    void releaseCall(const MediaStreamMsg& stream);  // gives up the reservations of this call
    void receive(OctetView ipDatagram);              // acts on a message of RSVP
    Deadline doWhatIsDue();                          // answers when to call it again

    // The state of the reservation for the far end's stream. 0: there is none; 2: asked for; 3: refused or lost;
    // 4: reserved.
    int receiverStatus() const { return m_receiver ? m_receiver->StatusCode() : 0; }

private:
    RsvpEffects& m_effects;
    const QosConfig& m_config;
    std::optional<RsvpSession> m_sender, m_receiver;
};
