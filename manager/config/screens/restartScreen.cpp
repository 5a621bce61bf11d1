#include "manager/config/screens/restartScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "manager/resources/texts/textIds.h"

void postRestartScreen() {
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setStartupScreen(true);
    screen->setCraftAccess(false);
    screen->setLine(0, TEXT_RESTARTING);
    displayStatusAppScreenMsg(screen, ScreenPriority::aboveStart);
}
