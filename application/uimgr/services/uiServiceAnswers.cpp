#include "application/uimgr/services/uiServiceAnswers.h"

#include "application/uimgr/services/alertTones.h"
#include "manager/graphics/screen/topLineTask.h"

void answerUiServiceQuestions() {
    soundPushTones.answerWith(tUiDirector::sendPushTone);
}
