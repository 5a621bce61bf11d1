#include "core/messages/messages.h"

#include <cstring>

#include "core/log/blackBox.h"
#include "core/log/maintenanceReport.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int FAILURE_LEVEL = 3;
constexpr int UNEXPECTED_LEVEL = 4;

void logReport(MaintReportMsg report, MessageSubType subType) {
    sendMaintenanceReport(report, subType);
    BlackBoxLog(report.level, maintenanceReportText(report, subType), 0);
}

}  // namespace

void msgInitHeader(void* message, int type, int subType, int argument0, int argument1) {
    const TaskMsgHeader header{type, subType, taskIdSelf(), tickGet(), argument0, argument1};
    std::memcpy(message, &header, sizeof header);
}

void logMsgQSendFailure(const TaskMsgHeader& failed, int queue) {
    logReport({.level = FAILURE_LEVEL, .errorCode = errnoGet(), .queue = queue, .subject = failed}, stREPORTSEND);
}

int logMsgQReceiveFailure(int queue) {
    const int error = errnoGet();
    if (error == S_objLib_OBJ_TIMEOUT)
        return 1;
    if (error == S_taskLib_STOP_REQUESTED)
        return 0;
    logReport({.level = FAILURE_LEVEL, .errorCode = error, .queue = queue}, stREPORTRECEIVE);
    return 0;
}

void answerSystemInit(const TaskMsgHeader& systemInit) {
    if (systemInit.nArg0 != 0)
        semGive(systemInit.nArg0);
}

void answerGreeting(const TaskMsgHeader& greeting, int ownQueue) {
    TaskMsgHeader answer;
    msgInitHeader(&answer, mtGREETING, 0, ownQueue);
    if (msgQSend(greeting.nArg0, &answer, sizeof answer, NO_WAIT, MSG_PRI_NORMAL) != 0)
        logMsgQSendFailure(answer, greeting.nArg0);
}

void logUnexpectedMsg(const TaskMsgHeader& received) {
    logReport({.level = UNEXPECTED_LEVEL, .subject = received}, stREPORTUNEXPECTED);
}
