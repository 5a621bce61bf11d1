// What applications ask of the UI manager and answer to it. Each call posts a message and returns at once; false: it
// could not be sent.
#pragma once

#include "core/messages/messages.h"

// Gives the screen to the application; it hears of it by stSETFOCUS, unless it has the screen already.
bool requestFocus(int requester, int application);
// Gives it back to whoever is next.
bool releaseFocus(int application);

struct FocusClaim {
    int application = 0;
    int priority = 0;  // the lower one wins
    int keyMode = 0;   // the rest describes the status screen in front
    bool dialOut = false;
    bool takesDialKeys = false;
    bool craftAccess = true;

    bool operator==(const FocusClaim&) const = default;
};
// Of an application that has asked already, this changes what it asked for.
bool requestFocusWithPriority(const FocusClaim& claim);
bool updateFocusPriority(int application, int priority);

// The answer to stSETFOCUS, when it wants one.
bool acknowledgeFocus(const FocusSetMsg& message);

// On: the dial pad belongs to an editor of the application, which hears by stTMREPLY whether it got it. Only the
// application in front gets it, and loses it with the screen, even a lent one.
bool requestTextMode(int application, bool on);
// The answer to stTMOUT, by which the editor loses it.
bool acknowledgeTextMode(const TaskMsgHeader& withdrawal);

// From the phone application: it has taken over the buttons of a new user (stNEWUSER).
bool reportUserLoginHandled();
