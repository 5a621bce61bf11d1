// The quality of service that the call server imposes: VLAN, priorities, code points, ports, RTCP and RSVP.
#pragma once

#include <vector>

#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ServerQos {
public:
    enum class Occasion { DURING_RAS, AFTER_RAS };  // only during RAS does another VLAN count

    explicit ServerQos(RasEndpoint& ras) : m_ras(ras) {}

    void parseQosSeq(const std::vector<nsd::QoSParameterValue>& parameters, Occasion occasion);
    void onRtpSessionEnded();
    bool needsRestart() const { return m_qosState == Activation::SOFT_RESET; }

private:
    enum class Activation { NONE, MARK_SOCKETS, SOFT_RESET };  // the greater one includes the lesser
    struct Wishes;

    void processQos(const Wishes& wishes, Occasion occasion);
    bool takeVlan(uint16_t vlan, Occasion occasion);
    void need(Activation activation);
    void activateQos(Occasion occasion);

    RasEndpoint& m_ras;
    Activation m_qosState = Activation::NONE;
};
