#include "application/uimgr/services/uiServiceBindings.h"

#include "application/uimgr/services/alertTones.h"
#include "manager/graphics/screen/topLineTask.h"

void bindUiServiceDelegates() {
    soundPushTones.bind(tUiDirector::sendPushTone);
}
