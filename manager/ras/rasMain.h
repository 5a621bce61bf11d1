// How "tPTunnel" starts, changes, repeats and ends the registration.
#pragma once

#include "manager/ras/login/userChange.h"

// Builds the server lists and starts "tReceive". Registers the stored extension, or shows the login screen.
void RASstart();

// Logs the present user off, for which it waits up to six seconds, and the next one in.
void RASchangeUser(const UserChange& change);

// Registers the stored extension anew, taking it over from any other phone.
void RASreregister();

// Ends "tReceive" and forgets the registration, without a word to the call server.
void RASexit();
