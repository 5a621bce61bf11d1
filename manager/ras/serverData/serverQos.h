// The quality-of-service parameters from the call server: the VLAN, the packet priorities, the ports, and the settings
// of RTCP and RSVP.
#pragma once

#include <vector>

#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ServerQos {
public:
    // How to handle a new VLAN. DURING_REGISTRATION: the phone may restart in that VLAN. AFTER_REGISTRATION: the VLAN
    // and its layer 2 priorities are ignored.
    enum class Phase { DURING_REGISTRATION, AFTER_REGISTRATION };

    explicit ServerQos(RasEndpoint& ras) : m_ras(ras) {}

    // Stores and applies the parameters.
    void parseQosSeq(const std::vector<nsd::QoSParameterValue>& parameters, Phase phase);
    // Call when the audio stream has ended: applies the packet priorities that had to wait for it. If needsRestart() is
    // true, they take effect with the restart instead.
    void onRtpSessionEnded();
    // Returns true if the phone must be restarted after it has unregistered, to change its VLAN.
    bool needsRestart() const { return m_qosState == Activation::SOFT_RESET; }

private:
    // What the phone must still do to apply the new parameters.
    enum class Activation {
        NONE,
        MARK_SOCKETS,  // set the packet priority of the open sockets
        SOFT_RESET,    // restart in another VLAN, which also applies the priorities
    };
    struct Policy;

    void processQos(const Policy& policy, Phase phase);
    bool applyVlan(uint16_t vlan, Phase phase);
    void require(Activation activation);
    void activateQos(Phase phase);

    RasEndpoint& m_ras;
    Activation m_qosState = Activation::NONE;  // what is still pending
};
