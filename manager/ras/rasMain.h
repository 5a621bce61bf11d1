// Starts, changes and ends the phone's registration. For the task "tPTunnel".
#pragma once

#include "manager/ras/login/userChange.h"

// Starts "tReceive", and begins to register the user of a USB drive or the last user. If another phone had taken over
// the last user's extension, lets that phone register first. Without a user, shows the login screen.
void RASstart();

// Logs the current user off, which takes up to six seconds. Then begins to register the next user, or shows the login
// screen. Does nothing if the change is not allowed.
void RASchangeUser(const UserChange& change);

// Begins to register the current user again, and takes over the extension from any other phone.
void RAStakeOverExtension();

// Stops "tReceive" and the registration, without notifying the call server.
void RASexit();
