// Applies the settings that the call server sends when it accepts a login, and later when one of them changes.
#pragma once

#include "platform/h323/messages/nsd.h"

class LoginDialogue;
struct RasEndpoint;

// The caller must hold the lock `libUserServices` for all three functions.

// Applies the settings, the name of the backup file and, through `dialogue`, the language from an accepted login. The
// caller handles the rest, such as the buttons and the quality of service.
void applyServerSettings(const nsd::LoginAccepted& accepted, LoginDialogue& dialogue);
void applyButtons(const std::vector<nsd::ButtonRecord>& records, RasEndpoint& ras);  // replaces all types and labels

// What the caller must do after it has released the lock.
enum class NextStep {
    NOTHING,
    AWAIT_UI,  // call PhoneApplications::awaitLoginHandled(), so that "tUIMgr" first handles the changed login
};
// Applies a change that the server sends after the login, such as another extension, list of servers or language.
NextStep processLoginInfoUpdate(const nsd::LoginInfoUpdate& update, RasEndpoint& ras);
