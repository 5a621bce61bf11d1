// The extensions and passwords among the settings.
#pragma once

#include "core/messages/to/tunnel.h"

Credentials currentCredentials();   // of the user who is logged in, or is logging in
Credentials previousCredentials();  // of the last login that succeeded
Credentials ownerCredentials();     // put aside while somebody else uses the phone

// Each of these is on flash when it returns.
void storeCurrentCredentials(const Credentials& credentials);
void storePreviousCredentials(const Credentials& credentials);
void storeOwnerCredentials(const Credentials& credentials);
void erasePreviousCredentials();
