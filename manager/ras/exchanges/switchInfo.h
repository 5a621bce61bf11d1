// Asks the call server for the types of the phone's buttons. The server may send them in several parts.
#pragma once

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class SwitchInfo {
public:
    explicit SwitchInfo(RasEndpoint& ras) : m_ras(ras) {}

    // Asks, if the phone is registered. After the last part the call manager gets the types. An empty list leaves no
    // button a type; without any list, the buttons keep theirs.
    void requestSwitchInfo();
    void processNSM(const h225::NonStandardMessage& message);  // takes one part, and asks for the next
    void cancel() { m_awaited = false; }                       // an answer that still comes is ignored

private:
    void sendGetSwitchInfo();
    void processButtonInfo(const std::vector<nsd::ButtonRecord>& records);

    RasEndpoint& m_ras;
    bool m_awaited = false;
    bool m_hasButtons = false;  // a list of buttons has come, even an empty one
    nsd::LastButton m_last;     // the last button of the last part: the next request asks for those after it
};
