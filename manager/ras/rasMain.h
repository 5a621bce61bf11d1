// How "tPTunnel" starts, changes and ends the phone's registration.
#pragma once

#include "manager/ras/login/userChange.h"

// Starts "tReceive", and begins to register the user of a USB drive or the last user. But if another phone had taken
// the last user's extension, lets that phone register first. Without a user, shows the login screen.
void RASstart();

// Logs the present user off, which takes up to six seconds. Then begins to register the next user, or shows the login
// screen. If the change is not allowed, nothing happens.
void RASchangeUser(const UserChange& change);

// Begins to register the present user again, and takes the extension over from any other phone.
void RAStakeOverExtension();

// Ends "tReceive" and the registration. The call server is not told.
void RASexit();
