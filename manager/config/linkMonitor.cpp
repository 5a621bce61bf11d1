/*
 * Polls the Ethernet link every ten seconds, records its mode in the settings and shows a status
 * screen while the link is down. One LinkMonitor lives as long as the task, because check()
 * compares each poll with what earlier ones left behind: m_lost remembers an outage, and m_shown
 * whether its screen was displayed.
 */
#include "manager/config/linkMonitor.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/eventLog.h"
#include "core/process/reboot.h"
#include "core/startSemaphores.h"
#include "manager/data/CDataMgr.h"
#include "manager/resources/texts/textIds.h"
#include "platform/host.h"
#include "platform/taskLib.h"

namespace {

int watchLink() {
    constexpr int PERIOD_SECONDS = 10;
    LinkMonitor monitor;
    do
        monitor.check(linkState(host().interface()));
    while (taskDelay(PERIOD_SECONDS * sysClkRateGet()) == 0 && logTimerEnabled);
    return 0;
}

}  // namespace

void startLinkMonitor() {
    constexpr int PRIORITY = 201;
    if (taskSpawn("logTimer", PRIORITY, 0, 0, watchLink) == -1)
        logEvent("Cannot start logTimer", 3, 0);
}

// A port that is up but reports less than 10 Mbit/s counts as automatic. Full duplex adds 1 below
// 1000 Mbit/s, so 100 Mbit/s gives 4 at half and 5 at full duplex.
int linkMode(const LinkState& link) {
    constexpr int AUTOMATIC = 1, MODE_10 = 2, MODE_100 = 4, MODE_1000 = 6;
    if (!link.up)
        return 0;
    if (link.speed >= 1000)
        return MODE_1000;
    if (link.speed >= 10)
        return (link.speed >= 100 ? MODE_100 : MODE_10) + link.fullDuplex;
    return AUTOMATIC;
}

LinkMonitor::LinkMonitor() {
    m_screen->setStartupScreen(true);
    m_screen->setKeyMode(STATUS_KEYS_NONE);
    m_screen->setLine(0, TEXT_NO_ETHERNET);
    m_screen->setLine(1, TEXT_WAITING);
}

void LinkMonitor::check(const LinkState& link) {
    CDataMgr::getInstance()->setValue_ushort(eDATA_CURRPHY1STAT, linkMode(link), SET_BY_APP);
    if (!link.up) {
        showScreen();
        m_lost = true;
    } else if (m_lost) {
        logEvent("The link is back", 5, 0);
        if (m_shown)
            removeStatusAppScreenMsg(m_screen);
        m_lost = m_shown = false;
    }
}

// Not before network set-up is done with its own screens.
void LinkMonitor::showScreen() {
    // The semaphore is only a test here: it is taken without waiting and given back at once. If
    // network set-up holds it, m_shown stays as it was, and the next poll without a link tries
    // again.
    constexpr int PRIORITY = 600;
    if (semTake(startSemaphores.networkScreens, NO_WAIT) != 0)
        return;
    displayStatusAppScreenMsg(m_screen, PRIORITY);
    m_shown = true;
    semGive(startSemaphores.networkScreens);
}
