// Asks the call server for the types of the phone's buttons. The server may send them in several parts.
#pragma once

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class SwitchInfo {
public:
    explicit SwitchInfo(RasEndpoint& ras) : m_ras(ras) {}

    // Sends the request if the phone is registered. After the last part has arrived, passes the types to the call
    // manager. An empty list clears the types of all buttons. If the server sends no list, they stay.
    void requestSwitchInfo();
    void processNSM(const h225::NonStandardMessage& message);  // handles one part, and requests the next
    void cancel() { m_awaitsResponse = false; }                // later answers are ignored

private:
    void sendGetSwitchInfo();
    void processButtonInfo(const std::vector<nsd::ButtonRecord>& records);

    RasEndpoint& m_ras;
    bool m_awaitsResponse = false;
    bool m_hasButtons = false;     // a list of buttons has arrived, even if empty
    nsd::LastButton m_lastButton;  // the last button received: the next request asks for those after it
};
