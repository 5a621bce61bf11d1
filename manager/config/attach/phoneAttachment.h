// The phone's attachment to its network (netAttach.h). Thread-safe.
#pragma once

#include <string>

// Starts to request addresses; does not block. From now on the settings contain the phone's current addresses. Returns
// false if the network interface cannot be used, or if the phone is a guest on a PC that has no address.
bool attachToNetwork();
// Returns true if the phone has an address. If the phone uses IPv4 and IPv6, this may be up to five seconds after the
// first address, to wait for the other.
bool isAttached();

// Returns what a phone without an address is waiting for, for the user: "IPv6" if it uses only that, otherwise "DHCP".
std::u16string nameOfAddressSource();
bool hasAddressConflict();  // returns true if there is no address because another device is using it

// These release addresses, block until that is done, and request no new ones.
void dhcpReleaseReset();    // the IPv4 address, if it is from a DHCP server; on a PC, all addresses
void dhcpV6ReleaseReset();  // the IPv6 address, if it is from a DHCPv6 server
void releaseNetwork();      // all addresses

// Only for a VPN: asks the DHCP server behind the tunnel, at an address like "10.0.0.1", for its options. They replace
// those of the phone's own network. Returns 0, or -1 if there is no answer within five seconds or the phone cannot ask.
int dhcpInformSend(const std::string& server);
