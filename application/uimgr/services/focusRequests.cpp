#include "application/uimgr/services/focusRequests.h"

#include "core/messages/sendToTask.h"

bool requestFocus(int requester, int application) {
    return sendToTask(TASK_UIMGR, FocusRequestMsg{{}, requester, application, 1}, mtFOCUS, stFOCUSREQUEST);
}

bool releaseFocus(int application) {
    return sendToTask(TASK_UIMGR, FocusRequestMsg{{}, application, 0, 0}, mtFOCUS, stFOCUSREQUEST);
}

bool requestFocusWithPriority(const FocusClaim& claim) {
    const FocusPriorityMsg message{
        {}, claim.application, claim.priority, claim.keyMode, claim.dialOut, claim.takesDialKeys, claim.craftAccess};
    return sendToTask(TASK_UIMGR, message, mtFOCUS, stFOCUSPRIORITY);
}

bool updateFocusPriority(int application, int priority) {
    return sendToTask(TASK_UIMGR, FocusPriorityMsg{{}, application, priority}, mtFOCUS, stFOCUSUPDATE);
}

bool acknowledgeFocus(const FocusSetMsg& message) {
    return message.ackQueue == 0 ||
           sendToQueue(message.ackQueue, FocusAckMsg{{}, message.application, 0}, mtFOCUS, stFOCUSACK);
}

bool requestTextMode(int application, bool on) {
    return sendToTask(TASK_UIMGR, TextModeRequestMsg{{}, application, on}, mtTEXTMODE, stTMREQUEST);
}

bool acknowledgeTextMode(const TaskMsgHeader& withdrawal) {
    return sendToQueue(withdrawal.nArg0, TextModeReplyMsg{}, mtTEXTMODE, stTMACK);
}

bool reportUserLoginHandled() {
    return sendToTask(TASK_UIMGR, mtRASLOGIN, stLOGINHANDLED);
}
