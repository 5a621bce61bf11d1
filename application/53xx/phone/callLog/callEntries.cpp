#include "application/53xx/phone/callLog/callEntries.h"

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/phoneQuestions.h"
#include "core/messages/sendToTask.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"

namespace {

// A phone without a user keeps no log.
void SendCallLogEntry(CCaFb& button) {
    CallLogEntryMsg entry = button.call.takeEntry();
    if (button.index == NATIVE_BUTTON)
        return;
    entry.durationText = button.callTimer.text();
    entry.bridged = button.isBridged();
    entry.bridgedLabel = entry.bridged ? button.label : u"";
    sendToTask(TASK_CALLLOG, CALL_LOG_ENTRY, std::move(entry));
}

// Of a call by a key that dials, only the server knows the digits.
bool mayBeRedialled(const CCaFb& button) {
    const std::string digits = narrowed(button.call.digits());
    if (button.call.kind() != CallKind::outgoing || button.call.marks.privateNumber)
        return false;
    const bool isAgentsCode = setting<eDATA_CALLCTRSTAT>() == 1 && (digits.starts_with(setting<eDATA_AGTLOGINFAC>()) ||
                                                                    digits.starts_with(setting<eDATA_AGTLOGOUTFAC>()));
    return !isAgentsCode && button.index != NATIVE_BUTTON && setting<eDATA_APPSTAT>() != 0;
}

}  // namespace

void beginCall(CCaFb& button, CallKind kind, CallTimer::Mode timer) {
    if (kind == CallKind::outgoing && !button.call.digitCollection && callServerSide->allowsEditDialling())
        button.call.dropAuthorisationCode();
    button.call.SetCallLogInfo(kind, serverClock().now());
    button.callTimer.run(timer);
}

void endCall(CCaFb& button) {
    if (!button.callTimer.isRunning())
        return;
    callModel().redialCaptured |= mayBeRedialled(button);
    SendCallLogEntry(button);
    if (button.callTimer.mode() == CallTimer::Mode::shown)
        button.callTimer.end();
    else
        button.callTimer.reset();
}

void logMissedCall(CCaFb& button) {
    button.call.SetCallLogInfo(CallKind::missed, serverClock().now());
    SendCallLogEntry(button);
}
