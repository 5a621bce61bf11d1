// What applications ask of the UI manager and answer to it. Each call posts a message and returns at once; false: it
// could not be sent.
#pragma once

#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"

// Gives the screen to the application; it hears of it by FOCUS_SET, unless it has the screen already.
bool requestFocus(int requester, int application);
// Gives it back to whoever is next.
bool releaseFocus(int application);

// Of an application that has asked already, this changes what it asked for.
bool requestFocusWithPriority(const FocusClaim& claim);
bool updateFocusPriority(int application, ScreenPriority priority);

// The answer to FOCUS_SET, when it wants one.
bool acknowledgeFocus(const FocusSetMsg& message);

// On: the dial pad belongs to an editor of the application, which hears by TEXT_MODE_REPLY whether it got it. Only the
// application in front gets it, and loses it with the screen, even a lent one.
bool requestTextMode(int application, bool on);
// The answer to TEXT_MODE_WITHDRAWN, by which the editor loses it.
bool acknowledgeTextMode();

// From the phone application: it has taken over the buttons of a new user (NEW_USER_LOGGED_IN).
bool reportUserLoginHandled();
