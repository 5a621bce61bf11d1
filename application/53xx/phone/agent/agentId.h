// Determines the id of the agent who has logged in, and stores it in Agent::id. The phone requests it from the server.
// If the server does not respond, the phone uses the digits that the agent has dialled to log in. Without those it
// presses the agent's statistics button, which displays the id. If greetings are enabled, the phone then fetches those
// of this agent, unless it already has them. The caller holds the lock "Dsem".
#pragma once

#include <string>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "core/timers/messageTimer.h"
#include "platform/octets/octetReader.h"

// Each octet holds two digits, the low nibble first. Ten stands for the digit 0. Zero and values above ten end the id.
std::u16string unpackAgentId(OctetView packed);

class AgentId {
public:
    // --- Texts on the server's display ---
    void readCallText(const std::u16string& text);     // about a call: may be the code that logs the agent in or out
    void readGeneralText(const std::u16string& text);  // not about a call: may be the response to the statistics button

    // --- The request to the server ---
    void RequestAgentId();  // does nothing while an earlier request is pending
    // `packed` is empty if the server has no id for the agent, who then remains without one.
    void receiveAgentIdResponse(OctetView packed);
    void findIdWithoutServer();  // call when the server has not responded in time

    // The agent has dialled the log-out code.
    bool hasDialledLogOut() const { return m_dialledLogOut; }
    // The agent has dialled another id than that of the phone's greetings. Also true if only one of the two exists.
    bool dialledIdDiffersFromGreetings() const { return m_dialledId != m_idOfGreetings; }
    // Clears what the agent has dialled, and cancels the request. `withGreetings`: also clears the id of the agent
    // whose greetings the phone has.
    void reset(bool withGreetings);

private:
    void setAgentId(const std::u16string& id);

    std::u16string m_dialledId;
    std::u16string m_idOfGreetings;
    bool m_dialledLogOut = false;
    bool m_awaitsDisplay = false;  // the statistics button was pressed
    MessageTimer m_request;        // runs while a request to the server is pending
};
