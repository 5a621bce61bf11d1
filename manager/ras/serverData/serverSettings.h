// Applies the settings that the call server sends: when it accepts a login, and later whenever one of them changes.
#pragma once

#include "platform/h323/messages/nsd.h"

class LoginDialogue;
struct RasEndpoint;

// The caller must hold the lock `libUserServices` for all three functions.

// Applies the settings, the name of the backup file and, by `dialogue`, the language that come with an accepted login.
// The caller deals with the rest, such as the buttons and the quality of service.
void applyServerSettings(const nsd::LoginAccepted& accepted, LoginDialogue& dialogue);
void applyButtons(const std::vector<nsd::ButtonRecord>& records, RasEndpoint& ras);  // replaces all types and labels

// What the caller has to do next, after it has released the lock.
enum class NextStep {
    NOTHING,
    AWAIT_UI,  // call PhoneApplications::awaitLoginHandled(): "tUIMgr" must first deal with the changed login
};
// Applies a change that the server sends after the login, such as another extension, list of servers or language.
NextStep processLoginInfoUpdate(const nsd::LoginInfoUpdate& update, RasEndpoint& ras);
