// Updates the agent in the call model: login and log-out, the work mode, and the greeting for each call. The caller
// holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/agent/agentId.h"
#include "application/53xx/phone/callModel.h"

class AgentController {
public:
    AgentId id;  // determines the id of the agent who has logged in

    // --- Work modes ---
    // Call when the status lamp of this button has changed. In a call centre (CALLCTRSTAT 1) a steady work-mode lamp
    // sets the agent's work mode, and logs the agent in. Also sets HEADSYS to 1 in a call centre and to 0 elsewhere,
    // unless a script or DHCP option has set it.
    void ApplyCallCenterLamp(const CCaFb& button);
    // The agent is treated as logged out when a work mode was requested and then all work-mode lamps have been off for
    // half a second.
    void onPress(const CCaFb& button);  // the user has pressed this button, which may request a work mode
    void checkRequestedWorkModes();     // call when a button's lamps have settled: they may show such a request
    void updateLogOutTimer();           // call after each lamp stimulus: starts or stops the timer of half a second
    // Call when that timer expires. Logs the agent out if all work-mode lamps are off, or if the agent has dialled the
    // log-out code.
    void AgentLogout();
    // Call when the phone's user logs off. If an agent is still logged in, clears the agent and all greetings.
    // Otherwise greetings that were kept when the agent logged out remain.
    void logOff();

    // --- Greetings ---
    // If a call rings and some greetings depend on digits that the caller has entered, presses the button that displays
    // those digits. Does so only once until a call is answered or ends, even if a second call rings.
    void requestCallerInfo();
    void greet(const CCaFb& answered);  // plays the greeting that matches the call, if any
    void endGreeting(bool wasTalking);  // a call has ended. `wasTalking`: it was in use here, so its greeting stops

private:
    void logIn();
    void clearAgent(bool withGreetings);  // `withGreetings`: also clears the greetings
    void showLamp(int feature, LampRate rate);
    bool hasWorkMode() const;
    bool usesGreetings() const;

    CallModel& m_model = callModel();
    Agent& m_agent = m_model.agent;
    bool m_workModeRequested = false;
    MessageTimer m_logOutTimer;
    bool m_callerInfoRequested = false;  // since a call was last answered or ended
    std::u16string m_callerInfo;
};

AgentController& agentController();
