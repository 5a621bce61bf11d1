// The Ethernet link below a network interface, and VLANs on it.
#pragma once

#include <string>

struct LinkState {
    bool up = false;
    int speed = 0;  // Mbit/s; 0: unknown
    bool fullDuplex = false;
};
LinkState linkState(const std::string& interface);
bool setLinkSpeed(const std::string& interface, int speed, bool fullDuplex);  // 0: as both ends agree

bool startInterface(const std::string& interface);  // so that frames pass, without an address yet
bool allowIPv6(const std::string& interface, bool allowed);

// How the kernel answers and believes its neighbours under IPv6.
struct IPv6Conduct {
    enum PingReplies { NONE, TO_OWN_ADDRESSES, TO_GROUPS_TOO };
    int pingReplies = TO_OWN_ADDRESSES;
    bool followsRedirects = false;
    bool believesUnaskedNeighbours = false;
};
bool setIPv6Conduct(const std::string& interface, const IPv6Conduct& conduct);

// An interface for the frames of one VLAN: "eth0.5". Empty with errno on failure, ENOPKG when the kernel knows no
// VLANs.
std::string openVlanInterface(const std::string& interface, int vlan);
void closeVlanInterface(const std::string& vlanInterface);
