#include "manager/config/restartBindings.h"

#include "core/process/reboot.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/screens/restartScreen.h"

void bindRestartDelegates() {
    showRestartScreen.bind(postRestartScreen);
    releaseAddresses.bind(releaseNetwork);
    IPTdot1xSuppStop.bind(dot1xSuppStop);
}
