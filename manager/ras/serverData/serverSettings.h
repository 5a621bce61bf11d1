// What a call server sets in the phone: when it accepts a login, and at any time after that.
#pragma once

#include "platform/h323/messages/nsd.h"

class LoginDialogue;
struct RasEndpoint;

void applyServerSettings(const nsd::LoginAccepted& accepted, LoginDialogue& dialogue);
void applyButtons(const std::vector<nsd::ButtonRecord>& records, RasEndpoint& ras);

// What is left to do after an update, without the lock.
enum class Sequel { NOTHING, AWAIT_UI };
Sequel processLoginInfoUpdate(const nsd::LoginInfoUpdate& update, RasEndpoint& ras);
