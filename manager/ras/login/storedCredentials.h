// The extensions and passwords in the settings. Both are empty if there is no such user.
#pragma once

#include "core/messages/to/tunnel.h"

Credentials currentCredentials();  // of the user who is logged in, or whom the phone is trying to log in
// Of the last successful login, which is usually the current user's. Empty after erasePreviousCredentials().
Credentials previousCredentials();
// Of the owner, while a guest or the user of a USB drive has the phone. Outdated at all other times.
Credentials ownerCredentials();

// These return after the change has been written to flash.
void storeCurrentCredentials(const Credentials& credentials);
void storePreviousCredentials(const Credentials& credentials);
void storeOwnerCredentials(const Credentials& credentials);
void erasePreviousCredentials();
