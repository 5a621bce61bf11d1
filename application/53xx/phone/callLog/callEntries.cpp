/*
 * Connects the call record and timer of a button with the call log. logCallStart() stores kind and
 * time and runs the timer. logEndedCall() takes the running timer as the sign of a call to be
 * logged, so a second call of it sends nothing. logMissedCall() needs no earlier start and leaves
 * the timer as it is.
 */
#include "application/53xx/phone/callLog/callEntries.h"

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "core/messages/sendToTask.h"

namespace {

// A phone without a user has no call log.
void SendCallLogEntry(CCaFb& button) {
    // Taken even if it is not sent, because takeEntry() also clears the far end and the flags,
    // which would otherwise remain for the next call.
    CallLogEntryMsg entry = button.call.takeEntry();
    if (button.index == NATIVE_BUTTON)
        return;
    entry.durationText = button.callTimer.text();
    entry.bridged = button.isBridged();
    entry.bridgedLabel = entry.bridged ? button.label : u"";
    sendToTask(TASK_CALLLOG, CALL_LOG_ENTRY, std::move(entry));
}

}  // namespace

void logCallStart(CCaFb& button, CallKind kind, CallTimer::Mode timer) {
    if (kind == CallKind::outgoing && !button.call.collectsDigits && callServerDelegate->allowsEditDialling())
        button.call.dropAuthorisationCode();
    button.call.SetCallLogInfo(kind, serverClock().now());
    button.callTimer.run(timer);
}

void logEndedCall(CCaFb& button) {
    if (!button.callTimer.isRunning())
        return;
    // Has to precede the change of the timer, since reset() would leave the duration text empty.
    SendCallLogEntry(button);
    if (button.callTimer.mode() == CallTimer::Mode::foreground)
        button.callTimer.stop();  // the duration may still be shown for some seconds
    else
        button.callTimer.reset();
}

void logMissedCall(CCaFb& button) {
    button.call.SetCallLogInfo(CallKind::missed, serverClock().now());
    SendCallLogEntry(button);
}
