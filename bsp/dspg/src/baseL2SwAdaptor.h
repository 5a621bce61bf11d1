// The interface of the phone's built-in Ethernet switch. One port is connected to the network, the other to the user's
// PC.
//
// So far the only implementation is rltkAdaptor.h, for a machine without such a switch. Most of its operations have no
// effect.
#pragma once

#include <optional>
#include <span>

#include "platform/network/linkSocket.h"

enum SwitchPort { PC_PORT = 0, NETWORK_PORT = 1 };
enum LinkStatus { LINK_UP = 1, LINK_DOWN = 2 };

// Speed (in Mbit/s) and duplex of a port. The settings PHY1STAT and PHY2STAT have the same numbers.
enum LinkMode {
    LINK_NONE = 0,       // no link, or the port is disabled
    LINK_AUTOMATIC = 1,  // autonegotiation. When read: the link is up, but its speed is unknown
    LINK_10_HALF = 2,
    LINK_10_FULL = 3,
    LINK_100_HALF = 4,
    LINK_100_FULL = 5,
    LINK_1000_FULL = 6,
    LINK_UNKNOWN = 7,
};

// How the switch forwards EAPOL frames (802.1X).
struct EapolRules {
    bool passThrough = true;            // between the PC and the network
    bool receivesGroupAddress = false;  // the phone also gets frames to the group address, not only those to its own
};

// Keeps the PC out of the phone's VLAN.
struct VlanSeparation {
    bool on = false;
    int phonesVlan = 0;
    // Untagged frames from the PC get this VLAN (0: none) and this priority.
    int computersVlan = 0;
    int computersPriority = 0;
    bool operator==(const VlanSeparation&) const = default;
};

// `port` is a SwitchPort. An int result is 0, or -1 if there is no such port or it does not support the operation.
class CBaseL2SwAdaptor {
public:
    virtual ~CBaseL2SwAdaptor() = default;

    virtual int switchGetLinkMode(int port, int& mode) = 0;      // a LinkMode; LINK_UNKNOWN on failure
    virtual int switchGetLinkStatus(int port, int& status) = 0;  // a LinkStatus
    // LINK_NONE disables the PC port. The network port does not support it.
    virtual int switchSetLinkMode(int port, int mode) = 0;

    // Mirrors all frames of one port to the other, for packet capture on a PC there.
    virtual int switchSetPortMirror(int from, int to, bool on) = 0;
    virtual int switchGetPortMirror(int& from, int& to, bool& on) = 0;

    virtual int ClearARLTable(int port) = 0;  // clears the MAC addresses learnt on the port
    virtual int switchSetEapolRules(const EapolRules& rules) = 0;
    virtual int switchSeparateVlans(const VlanSeparation& separation) = 0;

    virtual std::optional<MacAddress> switchGetComputer() = 0;  // the PC's address; std::nullopt without a PC
    virtual int switchSendToComputer(std::span<const uint8_t> frame) = 0;
};
