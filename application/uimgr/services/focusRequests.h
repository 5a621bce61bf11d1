// The applications' requests and replies to the UI manager ("tUIMgr"). The focus is the display and most of the keys;
// one application has it. Each `application` and `requester` is a UiAppId.
//
// These functions send a message without blocking, and return false if that fails.
#pragma once

#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"

// --- The focus ---
// An application that wants the focus has a claim. A new claim replaces the application's previous one, and any claim
// of the same priority from another application, unless one of the two is for a status screen.

// Makes a claim with the default priority for `application`, which may be the requester itself. If the requester has
// the focus and requests it for another application, it loses its own claim. The application gets FOCUS_SET when it
// gets the focus: later if a screen with a higher priority has it, and never if it already has the focus, or if the
// station lock or a restore (RESTORE_STARTED) prevents it.
bool requestFocus(int requester, int application);
bool releaseFocus(int application);  // removes its claim: the next claim wins, or the phone screen if there is none

bool requestFocusWithPriority(const FocusClaim& claim);
// Changes only the priority of the application's claim. If another application already has a claim of that priority,
// this application loses its own, unless one of the two is for a status screen.
bool updateFocusPriority(int application, ScreenPriority priority);

// Call after each FOCUS_SET. If the application has lost the focus permanently (not `pending`), save what the user has
// typed first: the UI manager waits for this reply, but less than half a second.
bool acknowledgeFocus(const FocusSetMsg& message);

// --- Text mode: an editor of the application has the dial pad, and digits do not dial ---
// Starts or ends text mode. The reply is TEXT_MODE_REPLY. Only the application with the focus can have text mode. It
// ends with TEXT_MODE_WITHDRAWN when the application loses the focus, even temporarily, and when a call needs the dial
// pad.
bool requestTextMode(int application, bool on);
bool acknowledgeTextMode();  // the reply to TEXT_MODE_WITHDRAWN; the UI manager does not wait for this reply

// --- Login ---
bool reportUserLoginHandled();  // the reply to NEW_USER_LOGGED_IN: "tPhone" has set up the buttons of the new user
