// The Ethernet switch inside the phone, with one port to the network and one for a computer.
#pragma once

#include <optional>
#include <span>

#include "platform/network/linkSocket.h"

enum SwitchPort { PC_PORT = 0, NETWORK_PORT = 1 };
enum LinkStatus { LINK_UP = 1, LINK_DOWN = 2 };

// As the settings PHY1STAT and PHY2STAT count them.
enum LinkMode {
    LINK_NONE = 0,
    LINK_AUTOMATIC = 1,
    LINK_10_HALF = 2,
    LINK_10_FULL = 3,
    LINK_100_HALF = 4,
    LINK_100_FULL = 5,
    LINK_1000_FULL = 6,
    LINK_UNKNOWN = 7,
};

// What the switch does with the frames of 802.1X.
struct EapolRules {
    bool passThrough = true;       // those of the computer reach the network, and the answers reach the computer
    bool phoneTakesGroup = false;  // the phone also gets those to the group address, not only those to its own
};

// Whether the computer is kept out of the phone's VLAN, and where its frames without a tag belong then.
struct VlanSeparation {
    bool on = false;
    int phonesVlan = 0;
    int computersVlan = 0;
    int computersPriority = 0;
    bool operator==(const VlanSeparation&) const = default;
};

// Each operation answers 0, or -1 for a port that there is not, or that cannot do it.
class CBaseL2SwAdaptor {
public:
    virtual ~CBaseL2SwAdaptor() = default;

    virtual int switchGetLinkMode(int port, int& mode) = 0;      // what the port does now; LINK_UNKNOWN on failure
    virtual int switchGetLinkStatus(int port, int& status) = 0;  // a LinkStatus
    virtual int switchSetLinkMode(int port, int mode) = 0;       // the network port cannot be switched off

    // Frames of one port also leave through the other, for whoever looks at them there.
    virtual int switchSetPortMirror(int from, int to, bool on) = 0;
    virtual int switchGetPortMirror(int& from, int& to, bool& on) = 0;

    virtual int ClearARLTable(int port) = 0;  // forgets the hardware addresses that it has learned there
    virtual int switchSetEapolRules(const EapolRules& rules) = 0;
    virtual int switchSeparateVlans(const VlanSeparation& separation) = 0;

    virtual std::optional<MacAddress> switchGetComputer() = 0;  // whoever speaks at the PC port
    virtual int switchSendToComputer(std::span<const uint8_t> frame) = 0;
};
