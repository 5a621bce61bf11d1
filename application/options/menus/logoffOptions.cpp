#include "application/options/menus/logoffOptions.h"

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/screen/logOut.h"
#include "core/messages/inbox.h"
#include "core/messages/to/application.h"
#include "core/messages/to/logOff.h"
#include "core/messages/to/options.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/ras/login/userChange.h"

MenuPage CLogoffOptions::buildLines() {
    if (phoneUser() == PhoneUser::driveUser)
        return {.title = TEXT_APPLICATION_CONFLICT,
                .message = menuText(PROMPT_REMOVE_USB_TO_LOG_OUT),
                .keys = {MenuKey{}, {}, {}, menuKey(SK_EXIT, goesBack())}};
    const MenuAction logsOut = [this] { confirm(); };
    return {.title = SK_LOG_OUT,
            .subTitle = menuText(TEXT_CONFIRMATION),
            .prompt = menuText(PROMPT_PRESS_LOG_OUT_AGAIN_TO_CONFIRM),
            .keys = {suggestedKey(SK_LOG_OUT, logsOut), {}, {}, menuKey(SK_CANCEL, goesBack())},
            .confirm = logsOut};
}

void CLogoffOptions::confirm() {
    if (CCallMgr::calls().AllCallsIdle())
        beginLogOut();
    else
        refuseKey();
    showParentScreen();
}

bool CLogoffOptions::handle(const TaskMessage& message) {
    const bool callStarts = message.is(WENT_OFF_HOOK) || message.is(CALL_RINGS);
    if (callStarts && isCurrent())
        showParentScreen();
    return false;
}

int tOptionLogOff() {
    const auto handle = [](const TaskMessage& message) {
        if (message.is(LOG_OUT_NOW))
            changeUser({UserChangeReason::logOff});
        return message.is(LOG_OUT_NOW);
    };
    return Inbox(TASK_OPTION_LOGOFF).serve({.handle = handle, .requiresInit = true});
}
