// The extensions and passwords among the settings. Both are empty when there is no such user.
#pragma once

#include "core/messages/to/tunnel.h"

Credentials currentCredentials();  // of the user who is logged in, or whom the phone is trying to log in
// Of the last login that succeeded: usually also the present user's. Empty when the phone has forgotten it.
Credentials previousCredentials();
// Of the owner, while a guest or the user of a USB drive has the phone. At any other time they are outdated.
Credentials ownerCredentials();

// When one of these returns, the change is on the flash.
void storeCurrentCredentials(const Credentials& credentials);
void storePreviousCredentials(const Credentials& credentials);
void storeOwnerCredentials(const Credentials& credentials);
void erasePreviousCredentials();
