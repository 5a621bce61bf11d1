#include "core/log/maintenanceReport.h"

#include <algorithm>

#include "core/log/formatText.h"
#include "core/log/taskNames.h"
#include "core/messages/taskNumbers.h"
#include "platform/tasks/taskLib.h"

void sendMaintenanceReport(MaintReportMsg& report, MessageSubType subType) {
    if (report.level < logServerLevel())
        postToMaintenance(report, subType);
}

void postToMaintenance(MaintReportMsg& report, MessageSubType subType) {
    const int queue = getTaskMsgQId(TASK_MOAM);
    if (queue == 0)
        return;
    msgInitHeader(&report, mtMAINTREPORT, subType);
    const int callersError = errnoGet();
    if (msgQSend(queue, &report, sizeof report, NO_WAIT, MSG_PRI_NORMAL) != 0)
        errnoSet(callersError);  // who logs a failure may still want to know which it was
}

void setReportText(MaintReportMsg& report, std::string_view text) {
    const size_t length = std::min(text.size(), sizeof report.text - 1);
    std::copy_n(text.data(), length, report.text);
    report.text[length] = 0;
}

std::string maintenanceReportText(const MaintReportMsg& report, int subType) {
    const TaskMsgHeader& subject = report.subject;
    switch (subType) {
        case stREPORTUNEXPECTED:
            return formatText("Unexpected Msg from %s: mt=%d, st=%d", task_name_or_int_level(subject.nTaskID).c_str(),
                              subject.nType, subject.nSubType);
        case stREPORTSEND:
            return formatText("msgQSend failed (mt=%d, st=%d) errno=%x, QID=%#x", subject.nType, subject.nSubType,
                              report.errorCode, report.queue);
        case stREPORTRECEIVE:
            return formatText("msgQReceive failed, errno=%x, QID=%#x", report.errorCode, report.queue);
        default:
            return report.text;
    }
}
