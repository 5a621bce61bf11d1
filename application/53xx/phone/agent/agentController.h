// Keeps the agent of the call model up to date: login and log-out, the work mode, and the greeting of each call. The
// caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/agent/agentId.h"
#include "application/53xx/phone/callModel.h"

class AgentController {
public:
    AgentId id;  // finds out the id of the agent who has logged in

    // --- Work modes ---
    // Call it when the status lamp of this button has changed. In a call centre (CALLCTRSTAT 1) a steady work-mode
    // lamp tells the agent's mode, and logs the agent in. Also sets HEADSYS to 1 in a call centre and to 0 elsewhere,
    // unless a script or DHCP option has set it.
    void ApplyCallCenterLamp(const CCaFb& button);
    // The agent counts as logged out when a work mode was requested, and all work-mode lamps have then been dark for
    // half a second.
    void onPress(const CCaFb& button);  // the user has pressed this button, which may request a work mode
    void checkRequestedWorkModes();     // call it when a button's lamps have settled: they may show such a request
    void updateLogOutTimer();           // call it after every lamp: starts or stops the timer of half a second
    // Call it when that timer ends. Logs the agent out if all work-mode lamps are dark, or if the agent has dialled the
    // code that logs out.
    void AgentLogout();
    // Call it when the phone's user logs off: if an agent is still logged in, forgets the agent and all greetings.
    // Otherwise greetings that were kept when the agent logged out stay.
    void logOff();

    // --- Greetings ---
    // Some greetings depend on digits that the caller has entered. If there are such greetings and a call rings, this
    // presses the button that shows the digits, but not again before a call is answered or ends: not even for a second
    // call that rings.
    void requestCallerInfo();
    void greet(const CCaFb& answered);  // plays the greeting that suits the call, if any does
    void endGreeting(bool wasTalking);  // a call has ended. `wasTalking`: it was in use here, so its greeting stops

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
    bool m_callerInfoAsked = false;  // since a call was answered or has ended
    std::u16string m_callerInfo;
};

AgentController& agentController();
