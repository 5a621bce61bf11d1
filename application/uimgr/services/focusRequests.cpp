/*
 * Turns each call into one message, to "tUIMgr" or, for acknowledgeFocus(), to the queue named in
 * the message. True means only that it was sent: whether a request is granted is decided later, by
 * the receiver.
 */
#include "application/uimgr/services/focusRequests.h"

#include "core/messages/sendToTask.h"

bool requestFocus(int requester, int application) {
    return sendToTask(TASK_UIMGR, FOCUS_REQUEST, {requester, application});
}

bool releaseFocus(int application) {
    // The same kind of message as in requestFocus(); `givesUp` tells them apart.
    return sendToTask(TASK_UIMGR, FOCUS_REQUEST, {.requester = application, .givesUp = true});
}

bool requestFocusWithPriority(const FocusClaim& claim) {
    return sendToTask(TASK_UIMGR, FOCUS_CLAIM, claim);
}

bool updateFocusPriority(int application, ScreenPriority priority) {
    return sendToTask(TASK_UIMGR, FOCUS_PRIORITY_UPDATE, {application, priority});
}

bool acknowledgeFocus(const FocusSetMsg& message) {
    // With an `ackQueue` of 0 there is nobody to answer, which counts as success.
    return message.ackQueue == 0 || sendToQueue(message.ackQueue, FOCUS_ACK, {message.application});
}

bool requestTextMode(int application, bool on) {
    return sendToTask(TASK_UIMGR, TEXT_MODE_REQUEST, {application, on});
}

bool acknowledgeTextMode() {
    return sendToTask(TASK_UIMGR, TEXT_MODE_ACK);
}

bool reportUserLoginHandled() {
    return sendToTask(TASK_UIMGR, LOGIN_HANDLED);
}
