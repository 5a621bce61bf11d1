// The quality of service that the call server wants: the VLAN, the priorities of packets, the ports, and the settings
// of RTCP and RSVP.
#pragma once

#include <vector>

#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ServerQos {
public:
    // DURING_REGISTRATION: parseQosSeq may restart the phone in the server's VLAN. AFTER_REGISTRATION: it ignores
    // another VLAN, and the layer 2 priorities that come with it.
    enum class Occasion { DURING_REGISTRATION, AFTER_REGISTRATION };

    explicit ServerQos(RasEndpoint& ras) : m_ras(ras) {}

    // Stores what the server wants, and applies it.
    void parseQosSeq(const std::vector<nsd::QoSParameterValue>& parameters, Occasion occasion);
    // Call it when the speech of a call has ended: applies the priorities that had to wait for that. If needsRestart(),
    // they go on waiting for the restart.
    void onRtpSessionEnded();
    bool needsRestart() const { return m_qosState == Activation::SOFT_RESET; }  // to change VLAN, after unregistering

private:
    // What is still to be done; a later value includes the earlier ones.
    enum class Activation { NONE, MARK_SOCKETS, SOFT_RESET };
    struct Wishes;

    void processQos(const Wishes& wishes, Occasion occasion);
    bool takeVlan(uint16_t vlan, Occasion occasion);
    void need(Activation activation);
    void activateQos(Occasion occasion);

    RasEndpoint& m_ras;
    Activation m_qosState = Activation::NONE;
};
