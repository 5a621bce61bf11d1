// How "tPTunnel" starts, changes and ends the phone's registration.
#pragma once

#include "manager/ras/login/userChange.h"

// Starts "tReceive" and registers the last user, or shows the login screen.
void RASstart();

// Logs the present user off and the next one in. To log off takes up to six seconds.
void RASchangeUser(const UserChange& change);

// Registers the present user again, and takes the extension over from any other phone.
void RASreregister();

// Ends "tReceive" and the registration. The call server is not told.
void RASexit();
