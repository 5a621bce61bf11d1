// Keeps the agent of the call model up to date: login and log-out, the work mode, and the greeting of each call. The
// caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/agent/agentId.h"
#include "application/53xx/phone/callModel.h"

class AgentDesk {
public:
    AgentId id;  // finds out the id of the agent who has logged in

    // --- Work modes ---
    // Reads the work mode from the status lamp of this button. A work mode whose lamp is steady logs the agent in, if
    // the setting CALLCTRSTAT is 1. Also sets HEADSYS to CALLCTRSTAT, unless a script has set HEADSYS. Call it when the
    // lamp has changed.
    void ApplyCallCenterLamp(const CCaFb& button);
    // The agent counts as logged out when a work mode was requested, and all work-mode lamps have then been dark for
    // half a second.
    void notePress(const CCaFb& button);  // the user has pressed this button, which may request a work mode
    void noteRequestedWorkModes();        // call it when lamps have settled: they may show a requested work mode
    void followWorkModeLamps();           // call it after every lamp: starts or stops the timer of half a second
    void AgentLogout();  // the timer has ended: logs the agent out, unless a lamp is lit and no log-out was dialled
    void logOff();       // the phone's user logs off: if an agent is logged in, forgets the agent and all greetings

    // --- Greetings ---
    // Some greetings depend on digits that the caller has entered. If there are such greetings and a call rings, this
    // presses the button that shows its digits, once for each call.
    void askForCallerInfo();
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
    bool m_callerInfoAsked = false;  // for the call that rings now
    std::u16string m_callerInfo;
};

AgentDesk& agentDesk();
