// The Ethernet switch inside the phone. One port leads to the network, the other one to a computer on the desk.
//
// This says what an adaptor for a board's switch must do. So far there is only the stand-in of rltkAdaptor.h, for a
// machine without such a switch: most of its operations change nothing.
#pragma once

#include <optional>
#include <span>

#include "platform/network/linkSocket.h"

enum SwitchPort { PC_PORT = 0, NETWORK_PORT = 1 };
enum LinkStatus { LINK_UP = 1, LINK_DOWN = 2 };

// Speed (in Mbit/s) and duplex of a port. The settings PHY1STAT and PHY2STAT have the same numbers.
enum LinkMode {
    LINK_NONE = 0,       // no link, or a port that is switched off
    LINK_AUTOMATIC = 1,  // both ends choose the fastest mode. When read: there is a link, but its speed is not known
    LINK_10_HALF = 2,
    LINK_10_FULL = 3,
    LINK_100_HALF = 4,
    LINK_100_FULL = 5,
    LINK_1000_FULL = 6,
    LINK_UNKNOWN = 7,
};

// What the switch does with the frames of 802.1X, by which devices log in to the network.
struct EapolRules {
    bool passThrough = true;       // the computer and the network exchange such frames
    bool phoneTakesGroup = false;  // the phone gets frames to the group address, and not only those to its own address
};

// Keeps the computer out of the phone's VLAN.
struct VlanSeparation {
    bool on = false;
    int phonesVlan = 0;
    // Frames of the computer that have no VLAN tag get this VLAN (0: none) and this priority.
    int computersVlan = 0;
    int computersPriority = 0;
    bool operator==(const VlanSeparation&) const = default;
};

// An int result is 0, or -1 if there is no such port or it cannot do this. `port` is a SwitchPort.
class CBaseL2SwAdaptor {
public:
    virtual ~CBaseL2SwAdaptor() = default;

    virtual int switchGetLinkMode(int port, int& mode) = 0;      // a LinkMode. LINK_UNKNOWN: the call has failed
    virtual int switchGetLinkStatus(int port, int& status) = 0;  // a LinkStatus
    // LINK_NONE switches the port of the computer off. The network port refuses it.
    virtual int switchSetLinkMode(int port, int mode) = 0;

    // Sends a copy of all frames of one port to the other one, so that a computer there can record them.
    virtual int switchSetPortMirror(int from, int to, bool on) = 0;
    virtual int switchGetPortMirror(int& from, int& to, bool& on) = 0;

    virtual int ClearARLTable(int port) = 0;  // forgets which hardware addresses are at the port
    virtual int switchSetEapolRules(const EapolRules& rules) = 0;
    virtual int switchSeparateVlans(const VlanSeparation& separation) = 0;

    virtual std::optional<MacAddress> switchGetComputer() = 0;  // the address of the computer; nothing: there is none
    virtual int switchSendToComputer(std::span<const uint8_t> frame) = 0;
};
