#include "manager/config/screens/restartScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/resources/texts/textIds.h"

void postRestartScreen() {
    constexpr int PRIORITY = 1100;
    removeBootStatusScreen();  // it would stay in front
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setStartupScreen(true);
    screen->setCraftAccess(false);
    screen->setLine(0, TEXT_RESTARTING);
    displayStatusAppScreenMsg(screen, PRIORITY);
}
