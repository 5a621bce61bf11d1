// Asks the call server for the types of the buttons, which may come in several parts.
#pragma once

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class SwitchInfo {
public:
    explicit SwitchInfo(RasEndpoint& ras) : m_ras(ras) {}

    void requestSwitchInfo();
    void processNSM(const h225::NonStandardMessage& message);
    void cancel() { m_awaited = false; }

private:
    void sendGetSwitchInfo();
    void processButtonInfo(const std::vector<nsd::ButtonRecord>& records);

    RasEndpoint& m_ras;
    bool m_awaited = false;
    bool m_hasButtons = false;
    nsd::LastButton m_last;
};
