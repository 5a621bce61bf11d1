// The phone's one attachment to its network, in the way that the machine allows, and what others may ask of it.
#pragma once

#include <string>

// From now on the settings hold the phone's addresses. As INetAttach::acquire.
bool attachToNetwork();
bool isAttached();                // there is an address to go on with
std::u16string whoOwesAddress();  // to a phone without one, as its user reads it: "DHCP"
bool hasAddressConflict();        // there is none, because somebody else uses it

// Each gives back what a server has lent, and asks for nothing new.
void dhcpReleaseReset();
void dhcpV6ReleaseReset();
void releaseNetwork();  // every address

// Asks the server at this dotted address for its options and applies them. 0, or -1 without an answer in five seconds.
int dhcpInformSend(const std::string& server);
