// The task "logTimer": watches the cable of the phone and tells the user when there is no network.
#pragma once

#include "application/uimgr/services/status/CStatusAppScreen.h"
#include "platform/network/link.h"

void startLinkMonitor();

class LinkMonitor {
public:
    LinkMonitor();
    void check(const LinkState& link);

private:
    void showScreen();

    const StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
    bool m_lost = false;
    bool m_shown = false;
};

// How the settings count what a port runs at: 0 no link, then 10, 100 and 1000 Mbit/s, each half before full duplex.
int linkMode(const LinkState& link);
