// The Ethernet link of a network interface, and VLANs on it. Unless a comment says otherwise, false means that it
// failed.
#pragma once

#include <string>

struct LinkState {
    bool up = false;  // a device answers over the cable. False also before startInterface(), and on failure
    int speed = 0;    // Mbit/s; 0: unknown
    bool fullDuplex = false;
};
LinkState linkState(const std::string& interface);
// In Mbit/s; with 0, both ends negotiate speed and duplex mode.
bool setLinkSpeed(const std::string& interface, int speed, bool fullDuplex);

bool startInterface(const std::string& interface);  // from now on it carries Ethernet frames; it needs no address yet
bool allowIPv6(const std::string& interface, bool allowed);

// How far the kernel answers and trusts other machines under IPv6.
struct IPv6Policy {
    enum PingReplies { NONE, TO_OWN_ADDRESSES, TO_GROUPS_TOO };
    int pingReplies = TO_OWN_ADDRESSES;             // holds for all interfaces
    bool followsRedirects = false;                  // a router may name another route
    bool acceptsUnsolicitedAdvertisements = false;  // a machine may announce its hardware address without being asked
};
bool setIPv6Policy(const std::string& interface, const IPv6Policy& policy);

// Makes an interface for one VLAN, unless it exists, and starts it. Answers its name, such as "eth0.5". Empty with
// errno when it fails; ENOPKG: the kernel does not support VLANs.
std::string openVlanInterface(const std::string& interface, int vlan);
void closeVlanInterface(const std::string& vlanInterface);
