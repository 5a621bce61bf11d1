// Keeps the agent of the model up to date: his login and log-out, his work mode and the greeting of each call. Under
// "Dsem".
#pragma once

#include "application/53xx/phone/agent/agentId.h"
#include "application/53xx/phone/callModel.h"

class AgentDesk {
public:
    AgentId id;

    // --- Work modes ---
    void ApplyCallCenterLamp(const CCaFb& button);  // its status lamp has changed
    void notePress(const CCaFb& button);
    void noteRequestedWorkModes();
    void watchWorkModes();  // all dark for half a second: he has logged out
    void AgentLogout();
    void logOff();  // of the phone: nothing of him stays

    // --- Greetings ---
    void askForCallerInfo();  // of a ringing call, if some greeting depends on it
    void greet(const CCaFb& answered);
    void endGreeting(bool wasTalking);

private:
    void logIn();
    void leave(bool withGreetings);
    void showLamp(int feature, LampRate rate);
    bool hasWorkMode() const;
    bool usesGreetings() const;

    CallModel& m_model = callModel();
    Agent& m_agent = m_model.agent;
    bool m_workModeRequested = false;
    MessageTimer m_logOutTimer;
    bool m_callerInfoAsked = false;
    std::u16string m_callerInfo;
};

AgentDesk& agentDesk();
