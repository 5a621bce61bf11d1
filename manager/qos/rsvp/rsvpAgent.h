// The two reservations of a call: for the phone's own stream and for the far end's.
//
// "tQOS" hands it nothing, as in the phones in service, so no call reserves bandwidth.
#pragma once

#include "manager/qos/rsvp/rsvpSession.h"

class RsvpAgent {
public:
    RsvpAgent(RsvpEffects& effects, const QosConfig& config) : m_effects(effects), m_config(config) {}

    void setUpCall(const MediaStreamMsg& stream);
    void releaseCall(const MediaStreamMsg& stream);
    void receive(OctetView ipDatagram);
    Deadline doWhatIsDue();

    int receiverStatus() const { return m_receiver ? m_receiver->StatusCode() : 0; }

private:
    RsvpEffects& m_effects;
    const QosConfig& m_config;
    std::optional<RsvpSession> m_sender, m_receiver;
};
