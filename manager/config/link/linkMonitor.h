// The task "logTimer" watches the phone's two Ethernet ports. It tells the user when the network cable is out. When the
// PC port loses its link, it logs the computer there off from the network if the setting DOT1X asks for that.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "bsp/dspg/src/baseL2SwAdaptor.h"
#include "platform/delegates/delegate.h"

void startLinkMonitor();  // starts the task

// Called when the PC port loses its link, and at the start if it has none. Single sign-on (manager/autologin/) may
// then log the user off or lock the phone.
inline Delegate<void()> onComputerGone{"AutoLoginComm::SendControlMsg"};

class LinkMonitor {
public:
    explicit LinkMonitor(CBaseL2SwAdaptor& adaptor);
    void check();  // looks at both ports and acts on a change; call it every few seconds

private:
    int modeOf(SwitchPort port);  // speed and duplex, or LINK_NONE
    void watchNetwork(bool hasLink);
    void showScreen();
    void watchComputer(bool hasLink);
    void logComputerOff();

    CBaseL2SwAdaptor& m_switch;
    const StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
    bool m_networkLost = false;
    bool m_screenShown = false;
    bool m_computerGone = false;
};
