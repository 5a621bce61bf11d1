// The Ethernet link of a network interface, and its VLANs. Unless a comment says otherwise, functions return false on
// failure.
#pragma once

#include <string>

struct LinkState {
    bool up = false;  // the interface has a carrier. Also false before startInterface(), and on failure
    int speed = 0;    // in Mbit/s; 0 if unknown
    bool fullDuplex = false;
};
LinkState linkState(const std::string& interface);
// `speed` is in Mbit/s. With 0, speed and duplex mode are negotiated automatically.
bool setLinkSpeed(const std::string& interface, int speed, bool fullDuplex);

bool startInterface(const std::string& interface);  // brings the interface up; it needs no address
bool allowIPv6(const std::string& interface, bool allowed);

// How the kernel handles ICMPv6 messages from other machines.
struct IPv6Policy {
    // Groups are multicast and anycast addresses.
    enum PingReplies { NONE, TO_OWN_ADDRESSES, TO_GROUPS_TOO };
    int pingReplies = TO_OWN_ADDRESSES;             // applies to all interfaces
    bool followsRedirects = false;                  // a router may redirect packets to another route
    bool acceptsUnsolicitedAdvertisements = false;  // from neighbours, about their MAC addresses
};
bool setIPv6Policy(const std::string& interface, const IPv6Policy& policy);

// Creates the interface for a VLAN unless it exists, and brings it up. Returns its name, such as "eth0.5", or an empty
// string with errno on failure. ENOPKG means that the kernel does not support VLANs.
std::string openVlanInterface(const std::string& interface, int vlan);
void closeVlanInterface(const std::string& vlanInterface);
