// What applications ask of the UI manager ("tUIMgr"), and answer to it. The focus is the display and most of the keys;
// one application has it. Each `application` and `requester` is a UiAppId.
//
// Each call posts a message and returns at once. False: the message could not be sent.
#pragma once

#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"

// --- The focus ---
// An application that wants the focus has a claim. A new claim replaces the application's earlier one. It also replaces
// another application's claim of the same priority, unless one of the two is for a status screen.

// Makes a claim of ordinary priority for `application`, which may also be the requester itself. If the requester has
// the focus, and asks for another application, it loses its own claim. The application gets FOCUS_SET when it gets the
// focus: later if a more important screen is in front, and never if it has the focus already, or if the station lock or
// a restore (RESTORE_STARTED) forbids it.
bool requestFocus(int requester, int application);
bool releaseFocus(int application);  // removes its claim: the next claim wins, or else the phone screen shows

// Makes a claim with a priority and terms of its own.
bool requestFocusWithPriority(const FocusClaim& claim);
// Changes only the priority of the application's claim. If another application already has an equally important claim,
// this application loses its own, unless one of the two is for a status screen.
bool updateFocusPriority(int application, ScreenPriority priority);

// Call it after each FOCUS_SET. If the application has lost the focus for good (not `pending`), first save what the
// user has typed: the UI manager waits for this answer, but less than half a second.
bool acknowledgeFocus(const FocusSetMsg& message);

// --- Text mode: the dial pad belongs to an editor of the application, and digits do not dial ---
// Begins or ends it. The application gets the answer as TEXT_MODE_REPLY. Only the application with the focus can have
// text mode. It ends with TEXT_MODE_WITHDRAWN when the application loses the focus, even if only for a while, and when
// a call needs the dial pad.
bool requestTextMode(int application, bool on);
bool acknowledgeTextMode();  // the answer to TEXT_MODE_WITHDRAWN; the UI manager does not wait for it

// --- Login ---
bool reportUserLoginHandled();  // "tPhone" has taken over the buttons of a new user: the answer to NEW_USER_LOGGED_IN
