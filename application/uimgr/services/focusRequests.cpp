#include "application/uimgr/services/focusRequests.h"

#include "application/uimgr/services/CUIMgr.h"
#include "core/taskNumbers.h"
#include "platform/taskLib.h"

namespace {

template <typename Message>
bool send(int queue, const Message& message) {
    if (msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL) == 0)
        return true;
    logMsgQSendFailure(message.header, queue);
    return false;
}

template <typename Message>
bool sendToUiManager(Message message, int type, int subType) {
    msgInitHeader(&message, type, subType);
    return send(getTaskMsgQId(TASK_UIMGR), message);
}

}  // namespace

bool requestFocus(int requester, int application) {
    return sendToUiManager(FocusRequestMsg{{}, requester, application, 1}, mtFOCUS, stFOCUSREQUEST);
}

bool releaseFocus(int application) {
    return sendToUiManager(FocusRequestMsg{{}, application, 0, 0}, mtFOCUS, stFOCUSREQUEST);
}

bool requestFocusWithPriority(const FocusClaim& claim) {
    const FocusPriorityMsg message{
        {}, claim.application, claim.priority, claim.keyMode, claim.dialOut, claim.takesDialKeys, claim.craftAccess};
    return sendToUiManager(message, mtFOCUS, stFOCUSPRIORITY);
}

bool updateFocusPriority(int application, int priority) {
    return sendToUiManager(FocusPriorityMsg{{}, application, priority}, mtFOCUS, stFOCUSUPDATE);
}

bool acknowledgeFocus(const FocusSetMsg& message) {
    if (message.ackQueue == 0)
        return true;
    FocusAckMsg answer{{}, message.application, 0};
    msgInitHeader(&answer, mtFOCUS, stFOCUSACK);
    return send(message.ackQueue, answer);
}

bool requestTextMode(int application, bool on) {
    return sendToUiManager(TextModeRequestMsg{{}, application, on}, mtTEXTMODE, stTMREQUEST);
}

bool acknowledgeTextMode(const TaskMsgHeader& withdrawal) {
    TextModeReplyMsg answer;
    msgInitHeader(&answer, mtTEXTMODE, stTMACK);
    return send(withdrawal.nArg0, answer);
}
