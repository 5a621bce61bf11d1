// The task "logTimer" monitors the phone's two Ethernet ports. It notifies the user when the network cable is
// unplugged. When the PC port loses its link, it logs the computer off from the network if the setting DOT1X requires
// it.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "bsp/dspg/src/baseL2SwAdaptor.h"
#include "platform/delegates/delegate.h"

void startLinkMonitor();  // starts the task

// Called when the PC port loses its link, and at startup if it has none. Single sign-on (manager/autologin/) may then
// log the user off or lock the phone.
inline Delegate<void()> onComputerGone{"AutoLoginComm::SendControlMsg"};

class LinkMonitor {
public:
    explicit LinkMonitor(CBaseL2SwAdaptor& adaptor);
    void check();  // checks both ports and handles changes; call every few seconds

private:
    int modeOf(SwitchPort port);  // returns speed and duplex, or LINK_NONE
    void watchNetwork(bool hasLink);
    void showScreen();
    void watchComputer(bool hasLink);
    void logOffComputer();

    CBaseL2SwAdaptor& m_switch;
    const StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
    bool m_networkLost = false;
    bool m_screenShown = false;
    bool m_computerGone = false;
};
