// What a call server changes in the phone: all of it when it accepts a login, and single things at any time after that.
#pragma once

#include "platform/h323/messages/nsd.h"

class LoginDialogue;
struct RasEndpoint;

// The caller must hold the lock `libUserServices` for all three.
void applyServerSettings(const nsd::LoginAccepted& accepted, LoginDialogue& dialogue);
void applyButtons(const std::vector<nsd::ButtonRecord>& records, RasEndpoint& ras);

// What the caller has to do next, after it has released the lock.
enum class Sequel {
    NOTHING,
    AWAIT_UI,  // call PhoneApplications::awaitLoginHandled(): "tUIMgr" must first deal with the changed login
};
Sequel processLoginInfoUpdate(const nsd::LoginInfoUpdate& update, RasEndpoint& ras);
