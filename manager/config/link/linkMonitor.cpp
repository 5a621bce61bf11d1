#include "manager/config/link/linkMonitor.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "bsp/dspg/src/rltkAdaptor.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/process/reboot.h"
#include "manager/config/link/dot1x/dot1xCredentialsScreen.h"
#include "manager/config/link/dot1x/passThrough.h"
#include "manager/config/link/linkServices.h"
#include "manager/data/setting.h"
#include "manager/resources/texts/textIds.h"
#include "platform/console/console.h"
#include "platform/tasks/taskLib.h"

namespace {

int watchLinks() {
    constexpr auto PERIOD = 10s;
    LinkMonitor monitor(*CRltkAdaptor::instance());
    taskDelay(AUTONEGOTIATION_TIME);  // before that, the link may not be up yet
    do
        monitor.check();
    while (taskDelay(PERIOD) == 0 && logTimerEnabled);
    return 0;
}

}  // namespace

void startLinkMonitor() {
    constexpr int PRIORITY = 227;
    if (taskSpawn("logTimer", PRIORITY, 0, 0, watchLinks) == -1)
        logFailure("Cannot start logTimer");
}

LinkMonitor::LinkMonitor(CBaseL2SwAdaptor& adaptor) : m_switch(adaptor) {
    m_screen->setStartupScreen(true);
    m_screen->setKeyMode(STATUS_KEYS_NONE);
    m_screen->setLine(0, TEXT_NO_ETHERNET);
    m_screen->setLine(1, TEXT_WAITING);
}

void LinkMonitor::check() {
    const int network = modeOf(NETWORK_PORT), computer = modeOf(PC_PORT);
    setSetting<eDATA_CURRPHY1STAT>(network);
    setSetting<eDATA_CURRPHY2STAT>(computer);
    watchNetwork(network != LINK_NONE);
    watchComputer(computer != LINK_NONE);
}

int LinkMonitor::modeOf(SwitchPort port) {
    int status = LINK_DOWN, mode = LINK_UNKNOWN;
    m_switch.switchGetLinkStatus(port, status);
    m_switch.switchGetLinkMode(port, mode);
    return status == LINK_DOWN ? LINK_NONE : mode;
}

void LinkMonitor::watchNetwork(bool hasLink) {
    if (!hasLink) {
        if (!m_networkLost)
            logWarning("The link to the network is down");
        showScreen();
        dot1xInput = false;
        m_networkLost = true;
    } else if (m_networkLost) {
        printLine("tmoam.cpp, logTimerExp(): (dot1x) Link is restored ");
        if (m_screenShown)
            removeStatusAppScreenMsg(m_screen);
        m_networkLost = m_screenShown = false;
    }
}

// Shows nothing while network setup has its own screens.
void LinkMonitor::showScreen() {
    if (semTake(bootSemaphores.networkScreensOver, NO_WAIT) != 0)
        return;
    displayStatusAppScreenMsg(m_screen, ScreenPriority::noLink);
    m_screenShown = true;
    semGive(bootSemaphores.networkScreensOver);
}

void LinkMonitor::watchComputer(bool hasLink) {
    if (hasLink == m_computerGone) {  // a computer has been plugged in or out
        m_computerGone = !hasLink;
        m_switch.ClearARLTable(NETWORK_PORT);
        m_switch.ClearARLTable(PC_PORT);
        if (m_computerGone)
            onComputerGone();
    }
    if (!hasLink)
        logOffComputer();
    else if (const auto computer = m_switch.switchGetComputer())
        SetDot1xAttachedMacAddr(*computer);
}

// Without the log-off, the network would still trust the port when another device is plugged in.
void LinkMonitor::logOffComputer() {
    const MacAddress computer = getDot1xAttachedMacAddr();
    if (computer == MacAddress{} || getDot1xMode() != DOT1X_PASS_THROUGH_WITH_LOGOFF)
        return;
    if (!sendProxyLogoff(computer))
        logWarning("802.1X: the computer that has gone cannot be logged off");
    clearDot1xAttachedMacAddr();
}
