#include "application/53xx/phone/screen/logOut.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/logOff.h"
#include "core/messages/to/topLine.h"
#include "core/timers/messageTimer.h"
#include "manager/ras/uplink/ccmsUplink.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

// The timer gives the server time to read the terminal type before the signalling channel closes.
void beginLogOut() {
    constexpr int SECONDS = 3;
    static NeverDestroyed<MessageTimer> timer;
    ccms_send_terminal_type();
    sendToTask(TASK_TOPLINE, TOP_LINE_LOG_OFF);
    const auto notice = std::make_shared<CStatusAppScreen>();
    notice->setLongLine(TEXT_LOGGING_OUT);
    displayStatusAppScreenMsg(notice, ScreenPriority::notice, SECONDS);
    sendToTask(TASK_ALERT, ALERT_FEEDBACK);
    timer->start(600ms, TASK_OPTION_LOGOFF, LOG_OUT_NOW);
}
