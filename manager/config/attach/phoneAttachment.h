// The phone's one attachment to its network (netAttach.h), for all other parts of the phone. Any task may call.
#pragma once

#include <string>

// Begins to ask for addresses, and does not wait for them. From now on the settings contain the addresses that the
// phone has at the time. False: there will be none. Either the network interface cannot be used, or the phone runs on
// somebody's computer, which has no address itself.
bool attachToNetwork();
// True: the phone has an address. On a phone that speaks IPv4 and IPv6 it can stay false for up to five seconds after
// the first address, since the address of the other version of IP may still come.
bool isAttached();

// What a phone without an address waits for, as its user reads it: "IPv6" if it speaks only that, otherwise "DHCP".
std::u16string nameOfAddressSource();
bool hasAddressConflict();  // true: there is no address, because another device uses it

// These give up addresses, wait until that is done, and ask for no new ones.
void dhcpReleaseReset();    // the IPv4 address, if a DHCP server has lent it; on somebody's computer, all addresses
void dhcpV6ReleaseReset();  // the IPv6 address, if a DHCPv6 server has lent it
void releaseNetwork();      // all addresses

// Only for a VPN: asks the DHCP server behind the tunnel, at an address like "10.0.0.1", for its options. They replace
// those of the phone's own network. -1: there was no answer within five seconds, or the phone cannot ask; otherwise 0.
int dhcpInformSend(const std::string& server);
