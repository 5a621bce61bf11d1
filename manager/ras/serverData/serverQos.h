// The quality of service that the call server wants: the VLAN, the priorities of packets, the ports, and the settings
// of RTCP and RSVP.
#pragma once

#include <vector>

#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ServerQos {
public:
    // What happens if the server wants another VLAN. DURING_REGISTRATION: the phone may restart there.
    // AFTER_REGISTRATION: that VLAN is ignored, with the layer 2 priorities that come with it.
    enum class Phase { DURING_REGISTRATION, AFTER_REGISTRATION };

    explicit ServerQos(RasEndpoint& ras) : m_ras(ras) {}

    // Stores what the server wants, and applies it.
    void parseQosSeq(const std::vector<nsd::QoSParameterValue>& parameters, Phase phase);
    // Call it when the speech of a call has ended: applies the priorities that had to wait for that. If needsRestart(),
    // they go on waiting for the restart.
    void onRtpSessionEnded();
    // True: to change its VLAN, the phone must be restarted as soon as it has unregistered.
    bool needsRestart() const { return m_qosState == Activation::SOFT_RESET; }

private:
    // What is still to be done; a later value includes the earlier ones.
    enum class Activation { NONE, MARK_SOCKETS, SOFT_RESET };
    struct Policy;

    void processQos(const Policy& policy, Phase phase);
    bool applyVlan(uint16_t vlan, Phase phase);
    void need(Activation activation);
    void activateQos(Phase phase);

    RasEndpoint& m_ras;
    Activation m_qosState = Activation::NONE;
};
