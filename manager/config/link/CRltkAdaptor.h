// The Ethernet switch inside the phone, with one port to the network and one for a computer.
//
// On a machine without that switch the network port is the phone's network interface, and no computer is there.
#pragma once

#include "platform/mutex.h"

enum SwitchPort { PC_PORT = 0, NETWORK_PORT = 1 };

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

class CRltkAdaptor {
public:
    static CRltkAdaptor* instance();

    // Each answers 0, or -1 for a port that there is not, or that cannot do it.
    int switchGetLinkMode(int port, int& mode);      // what the port does now; LINK_UNKNOWN on failure
    int switchGetLinkStatus(int port, int& status);  // 1 up, 2 down
    int switchSetLinkMode(int port, int mode);       // the network port cannot be switched off

    // Frames of one port also leave through the other, for whoever looks at them there.
    int switchSetPortMirror(int from, int to, bool on);
    int switchGetPortMirror(int& from, int& to, bool& on);

private:
    struct Mirror {
        int from = 0, to = 0;
        bool on = false;
    };
    Mutex m_mutex;
    Mirror m_mirror;
};
