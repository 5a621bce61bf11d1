#include "manager/config/restartAnswers.h"

#include "core/process/reboot.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/screens/restartScreen.h"

void answerRestartQuestions() {
    showRestartScreen.answerWith(postRestartScreen);
    releaseAddresses.answerWith(releaseNetwork);
    IPTdot1xSuppStop.answerWith(dot1xSuppStop);
}
