/*
 * Runs the loop of a task that collects error reports and black box texts from its inbox. Each
 * report is stored in the error log first; the stored entry is then offered to the log server and
 * printed on the console. Failures that the task notices itself take the same path through
 * handleReport(), without a message to its own inbox.
 */
#include "manager/maint/maintenanceTask.h"

#include "core/log/blackBox.h"
#include "core/log/formatText.h"
#include "core/log/logTime.h"
#include "core/log/maintenanceReport.h"
#include "core/log/taskNames.h"
#include "core/messages/inbox.h"
#include "manager/data/setting.h"
#include "manager/maint/errorLog.h"
#include "manager/maint/logServer.h"
#include "platform/console/console.h"
#include "platform/tasks/taskLib.h"

namespace {

class MaintenanceTask {
public:
    int run() {
        const auto handle = [this](const TaskMessage& message) {
            if (!dispatch(message))
                handleOwn(REPORT_UNEXPECTED, {.level = LogLevel::warning, .subject = message.header()});
            // An unknown message counts as handled too, because it has just been reported.
            return true;
        };
        // A nonzero result means that receiving has failed. The report needs the queue's ID and
        // errno, so it is made before the queue is deleted.
        if (m_inbox.serve({.initialise = initialise, .handle = handle, .requiresInit = true}) != 0)
            handleOwn(REPORT_RECEIVE_FAILED, {.errorCode = errnoGet(), .queue = m_inbox.queue()});
        msgQDelete(m_inbox.queue());
        return 0;
    }

private:
    static void initialise() { CBlackBox::SetThreshold(setting<eDATA_LOGLOCAL>()); }

    bool dispatch(const TaskMessage& message) {
        // These four kinds share the payload MaintReportMsg, so one loop can try them all.
        for (const ReportKind kind : {REPORT_UNEXPECTED, REPORT_SEND_FAILED, REPORT_RECEIVE_FAILED, REPORT_TEXT})
            if (const auto report = message.get(kind)) {
                handleReport(kind, *report);
                return true;
            }
        if (const auto event = message.get(BLACK_BOX_TEXT))
            CBlackBox::getInstance().WriteRecentRecord(*event);
        else if (const auto start = message.get(STARTUP_TEXT))
            CBlackBox::getInstance().WriteStartupRecord(*start);
        else if (message.is(PRINT_ERROR_LOG))
            m_errors.print();
        else
            return false;
        return true;
    }

    // Handles the task's own failures like other reports, but without its queue.
    void handleOwn(ReportKind kind, MaintReportMsg report) {
        // Task and tick are filled in here, because this report did not come from a sender that
        // could have set them.
        report.task = task_name_or_int_level(taskIdSelf());
        report.tick = tickGet();
        handleReport(kind, report);
    }

    void handleReport(ReportKind kind, const MaintReportMsg& report) {
        const ErrorEntry& entry = m_errors.add(
            {static_cast<int>(report.level), report.tick, report.task, maintenanceReportText(kind, report)});
        // This can block while the socket is opened. The console line then appears late, and
        // further messages wait in the inbox.
        m_logServer.send(entry);
        printLine("[%u] %s %s", entry.tick, entry.task.c_str(), consoleText(kind, report).c_str());
    }

    // The console has its own wording, separate from maintenanceReportText(), which supplies the
    // text for the log and the server.
    static std::string consoleText(ReportKind kind, const MaintReportMsg& report) {
        const TaskMsgHeader& subject = report.subject;
        if (kind == REPORT_UNEXPECTED)
            return formatText("received unexpected msg: Type=%d, SubType=%d, Sender=%s ", subject.nType,
                              subject.nSubType, task_name_or_int_level(subject.nTaskID).c_str());
        if (kind == REPORT_SEND_FAILED)
            return formatText("failed to send msg (type=%d subtype=%d), errno=%x on QID=%#x", subject.nType,
                              subject.nSubType, report.errorCode, report.queue);
        if (kind == REPORT_RECEIVE_FAILED)
            return formatText("got error (errno=%x) from msgQReceive(QID=%#x) ", report.errorCode, report.queue);
        return formatText("Error: %s, data=%d, errno=%d ", report.text.c_str(), report.argument, report.errorCode);
    }

    Inbox m_inbox{TASK_MOAM};
    ErrorLog m_errors;
    LogServer m_logServer;
};

}  // namespace

int tMoam() {
    return MaintenanceTask().run();
}
