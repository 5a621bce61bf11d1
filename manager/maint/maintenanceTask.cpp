#include "manager/maint/maintenanceTask.h"

#include <cstdio>

#include "core/log/blackBox.h"
#include "core/log/logTime.h"
#include "core/log/maintenanceReport.h"
#include "core/log/taskNames.h"
#include "core/messages/inbox.h"
#include "manager/data/dataMgr.h"
#include "manager/maint/errorLog.h"
#include "manager/maint/logServer.h"
#include "platform/tasks/taskLib.h"

namespace {

class MaintenanceTask {
public:
    int run() {
        const auto take = [this](const TaskMessage& message) {
            handle(message.as<MaintReportMsg>());
            return true;
        };
        if (m_inbox.serve({.initialise = initialise, .take = take, .deafUntilInitialised = true}) != 0)
            handleReport(ownReport(stREPORTRECEIVE));
        msgQDelete(m_inbox.queue());
        return 0;
    }

private:
    static void initialise() { CBlackBox::SetThreshold(CDataMgr::getInstance()->getValue_ushort(eDATA_LOGLOCAL)); }

    void handle(const MaintReportMsg& message) {
        const int subType = message.header.nSubType;
        if (message.header.nType != mtMAINTREPORT)
            return handleUnexpected(message.header);
        switch (subType) {
            case stREPORTUNEXPECTED:
            case stREPORTSEND:
            case stREPORTRECEIVE:
            case stREPORTTEXT:
            case stREPORTPLAIN:
                return handleReport(message);
            case stREPORTPRINT:
                return m_errors.print();
            case stBLACKBOXTEXT:
                return CBlackBox::getInstance().WriteRecentRecord(message);
            case stSTARTUPTEXT:
                return CBlackBox::getInstance().WriteStartupRecord(message);
            default:
                return handleUnexpected(message.header);
        }
    }

    // The task's own failures take the same way, but not through its queue.
    MaintReportMsg ownReport(MessageSubType subType) const {
        MaintReportMsg report{.level = 3, .errorCode = errnoGet(), .queue = m_inbox.queue()};
        msgInitHeader(&report, mtMAINTREPORT, subType);
        return report;
    }

    void handleUnexpected(const TaskMsgHeader& received) {
        MaintReportMsg report = ownReport(stREPORTUNEXPECTED);
        report.level = 4;
        report.subject = received;
        handleReport(report);
    }

    void handleReport(const MaintReportMsg& report) {
        const ErrorEntry& entry =
            m_errors.add({report.level, report.header.nTick, task_name_or_int_level(report.header.nTaskID),
                          maintenanceReportText(report, report.header.nSubType)});
        m_logServer.send(entry);
        print(report, entry);
    }

    static void print(const MaintReportMsg& report, const ErrorEntry& entry) {
        const TaskMsgHeader& subject = report.subject;
        std::printf("[%u] %s ", entry.tick, entry.task.c_str());
        switch (report.header.nSubType) {
            case stREPORTUNEXPECTED:
                std::printf("received unexpected msg: Type=%d, SubType=%d, Sender=%s \n", subject.nType,
                            subject.nSubType, task_name_or_int_level(subject.nTaskID).c_str());
                break;
            case stREPORTSEND:
                std::printf("failed to send msg (type=%d subtype=%d), errno=%x on QID=%#x\n", subject.nType,
                            subject.nSubType, report.errorCode, report.queue);
                break;
            case stREPORTRECEIVE:
                std::printf("got error (errno=%x) from msgQReceive(QID=%#x) \n", report.errorCode, report.queue);
                break;
            case stREPORTTEXT:
                std::printf("Error: %s, data=%d, errno=%d \n", report.text, report.argument, report.errorCode);
                break;
            default:
                std::printf("Error: %s \n", report.text);
                break;
        }
    }

    Inbox m_inbox{TASK_MOAM};
    ErrorLog m_errors;
    LogServer m_logServer;
};

}  // namespace

int tMoam() {
    return MaintenanceTask().run();
}
