// Finds out who the agent is. The phone asks the server; one that does not answer leaves it the digits with which he
// has logged in, or the display that his statistics button brings. Under "Dsem".
#pragma once

#include <string>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "core/timers/messageTimer.h"
#include "platform/octets/octetReader.h"

// Two digits an octet, the low one first; ten is zero, and anything else ends them.
std::u16string unpackAgentId(OctetView packed);

class AgentId {
public:
    void readCallText(const std::u16string& text);  // it may be the login that he dials
    void readGeneralText(const std::u16string& text);
    void RequestAgentId();
    void receiveAgentIdResponse(OctetView packed);
    void giveUpWaiting();

    bool hasDialledLogOut() const { return m_dialledLogOut; }
    bool isAnotherThanLast() const { return m_dialledId != m_idOfGreetings; }
    void forget(bool withGreetings);

private:
    void adopt(const std::u16string& id);

    std::u16string m_dialledId;
    std::u16string m_idOfGreetings;
    bool m_dialledLogOut = false;
    bool m_awaitsDisplay = false;
    MessageTimer m_inquiry;
};
