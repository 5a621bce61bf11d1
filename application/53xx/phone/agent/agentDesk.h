// Keeps the agent of the call model up to date: login and log-out, the work mode, and the greeting of each call. The
// caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/agent/agentId.h"
#include "application/53xx/phone/callModel.h"

class AgentDesk {
public:
    AgentId id;

    // --- Work modes ---
    void ApplyCallCenterLamp(const CCaFb& button);  // call it when the status lamp of this button has changed
    // The agent is logged out when all work-mode lamps have been dark for half a second. That counts only after a work
    // mode was requested, which these two notice: by a press, and by the lamps.
    void notePress(const CCaFb& button);
    void noteRequestedWorkModes();
    void followWorkModeLamps();  // call it after every lamp: starts that half second, or ends it
    void AgentLogout();          // call it when the half second is over
    void logOff();               // the phone's user logs off: nothing is kept of the agent

    // --- Greetings ---
    // Some greetings depend on digits that the caller has entered. If there are such, this presses the button that
    // shows the digits of a ringing call.
    void askForCallerInfo();
    void greet(const CCaFb& answered);  // plays the greeting that suits the call, if any does
    void endGreeting(bool wasTalking);  // a call has ended. `wasTalking`: it was in use at this phone

private:
    void logIn();
    void leave(bool withGreetings);  // true: the greetings are forgotten, too
    void showLamp(int feature, LampRate rate);
    bool hasWorkMode() const;
    bool usesGreetings() const;

    CallModel& m_model = callModel();
    Agent& m_agent = m_model.agent;
    bool m_workModeRequested = false;
    MessageTimer m_logOutTimer;
    bool m_callerInfoAsked = false;  // for the call that rings now
    std::u16string m_callerInfo;
};

AgentDesk& agentDesk();
