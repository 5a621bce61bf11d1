// The phone's one attachment to its network (netAttach.h), for all other parts of the phone. Any task may call.
#pragma once

#include <string>

// Begins to ask for addresses, and does not wait for them. From now on the settings contain the phone's addresses.
// False: there will be none. Either the network interface cannot be used, or the phone is a guest on a machine that has
// no address itself.
bool attachToNetwork();
// True: the phone has an address. If it speaks IPv4 and IPv6, it first waits up to five seconds for the other address.
bool isAttached();

// What a phone without an address waits for, as its user reads it: "DHCP" or "IPv6".
std::u16string nameOfAddressSource();
bool hasAddressConflict();  // true: there is no address, because another device uses it

// These return addresses to the servers, and ask for no new ones. As a guest on a machine, the phone forgets all its
// addresses by the first and the last of them, and the second does nothing.
void dhcpReleaseReset();    // the IPv4 address, if a DHCP server has lent it
void dhcpV6ReleaseReset();  // the IPv6 address, if a DHCPv6 server has lent it
void releaseNetwork();      // all addresses

// Asks the DHCP server at the address `server`, like "10.0.0.1", for its options only, and applies them. -1: there was
// no answer within five seconds, or the phone cannot ask, for example without an address of its own; otherwise 0.
int dhcpInformSend(const std::string& server);
