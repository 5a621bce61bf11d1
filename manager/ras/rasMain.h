// How "tPTunnel" starts, repeats and ends the registration. None of these waits for the call server.
#pragma once

#include <string>

// Builds the server lists and starts "tReceive". Registers the stored extension, or shows the login screen.
void RASstart();

// Registers with what the user has entered; an empty password means the stored one, an empty extension none at all. A
// visiting user's server is looked for first.
void RASlogin(const std::string& extension, const std::string& password);

// Registers the stored extension anew, taking it over from any other phone.
void RASreregister();

// Ends "tReceive" and forgets the registration, without a word to the call server.
void RASexit();
