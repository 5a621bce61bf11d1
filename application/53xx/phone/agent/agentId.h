// Finds out the id of the agent who has logged in, and puts it into Agent::id. The phone asks the server. If the server
// does not answer, the phone takes the digits that the agent has dialled to log in. Without those it presses the
// agent's statistics button, which brings the id to the display. If greetings are in use, the phone then fetches those
// of this agent, unless it has them already. The caller holds the lock "Dsem".
#pragma once

#include <string>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "core/timers/messageTimer.h"
#include "platform/octets/octetReader.h"

// An octet holds two digits, of which the low half comes first. Ten stands for zero; 0 and all above ten end the id.
std::u16string unpackAgentId(OctetView packed);

class AgentId {
public:
    // --- Texts of the server's display ---
    void readCallText(const std::u16string& text);     // about a call: it may be the code that logs the agent in or out
    void readGeneralText(const std::u16string& text);  // about no call: it may be the answer to the statistics button

    // --- The question to the server ---
    void RequestAgentId();  // asks for the id, unless the server may still answer an earlier question
    void receiveAgentIdResponse(OctetView packed);  // empty: the server knows no id, and the agent stays without one
    void stopWaiting();                             // the server does not answer: finds the id in another way

    // The agent has dialled the code that logs out.
    bool hasDialledLogOut() const { return m_dialledLogOut; }
    // The agent has dialled another id than that of the phone's greetings. Also true if there is only one of the two.
    bool dialledIdDiffersFromGreetings() const { return m_dialledId != m_idOfGreetings; }
    // Forgets what the agent has dialled, and waits for no answer any more. `withGreetings`: also forgets whose
    // greetings the phone has.
    void reset(bool withGreetings);

private:
    void adopt(const std::u16string& id);

    std::u16string m_dialledId;
    std::u16string m_idOfGreetings;
    bool m_dialledLogOut = false;
    bool m_awaitsDisplay = false;  // the statistics button was pressed
    MessageTimer m_inquiry;        // runs while the server may still answer
};
