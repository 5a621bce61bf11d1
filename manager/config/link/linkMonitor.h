// The task "logTimer": watches the two cables of the phone. It tells the user when there is no network, and the network
// when the computer behind the phone has gone.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "bsp/dspg/src/baseL2SwAdaptor.h"
#include "platform/questions/question.h"

void startLinkMonitor();

inline Question<void()> endSingleSignOn{"AutoLoginComm::SendControlMsg"};  // the computer is gone

class LinkMonitor {
public:
    explicit LinkMonitor(CBaseL2SwAdaptor& adaptor);
    void check();

private:
    int modeOf(SwitchPort port);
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
