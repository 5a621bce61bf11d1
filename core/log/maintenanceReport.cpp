#include "core/log/maintenanceReport.h"

#include "core/log/blackBox.h"
#include "core/log/formatText.h"
#include "core/log/taskNames.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"

void postToMaintenance(ReportKind kind, MaintReportMsg report) {
    const int queue = getTaskMsgQId(TASK_MOAM);
    if (queue == 0)
        return;
    report.task = task_name_or_int_level(taskIdSelf());  // now, since the task may have ended when the report is read
    report.tick = tickGet();
    const int callersError = errnoGet();
    if (!TaskMessage(kind, std::move(report)).send(queue))
        errnoSet(callersError);  // the caller may still need the error that it reports
}

void logReport(ReportKind kind, const MaintReportMsg& report) {
    if (logServerWants(report.level))
        postToMaintenance(kind, report);
    BlackBoxLog(report.level, maintenanceReportText(kind, report), 0);
}

std::string reportText(std::string_view text) {
    constexpr size_t MAX_LENGTH = 255;
    return std::string(text.substr(0, MAX_LENGTH));
}

std::string maintenanceReportText(ReportKind kind, const MaintReportMsg& report) {
    const TaskMsgHeader& subject = report.subject;
    switch (kind.subType) {
        case REPORT_UNEXPECTED.subType:
            return formatText("Unexpected Msg from %s: mt=%d, st=%d", task_name_or_int_level(subject.nTaskID).c_str(),
                              subject.nType, subject.nSubType);
        case REPORT_SEND_FAILED.subType:
            return formatText("msgQSend failed (mt=%d, st=%d) errno=%x, QID=%#x", subject.nType, subject.nSubType,
                              report.errorCode, report.queue);
        case REPORT_RECEIVE_FAILED.subType:
            return formatText("msgQReceive failed, errno=%x, QID=%#x", report.errorCode, report.queue);
        default:
            return report.text;
    }
}
