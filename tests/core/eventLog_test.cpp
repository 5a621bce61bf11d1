#include "core/log/eventLog.h"

#include <gtest/gtest.h>

#include "core/log/blackBox.h"
#include "core/log/maintenanceReport.h"
#include "core/messages/taskNumbers.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

// Stands in for the maintenance task.
class EventLog : public testing::Test {
protected:
    EventLog() {
        setPhoneRoot(m_root.path());
        setTaskMsgQId(TASK_MOAM, m_queue);
        logServerLevel.answerWith([] { return 5; });
    }
    ~EventLog() override {
        logServerLevel.answerWith(nullptr);
        CBlackBox::SetThreshold(0);
        setTaskMsgQId(TASK_MOAM, 0);
    }

    std::string nextReport() {
        MaintReportMsg report;
        if (msgQReceive(m_queue, &report, sizeof report, NO_WAIT) < 0)
            return "none";
        return std::to_string(report.header.nSubType) + " " + std::to_string(report.level) + " " +
               maintenanceReportText(report, report.header.nSubType);
    }

    TemporaryRoot m_root;
    const int m_queue = msgQCreate(10, sizeof(MaintReportMsg), 0);
};

TEST_F(EventLog, SendsToTheLogServerWhatItWants) {
    logEvent("four", 4, 0);
    logEvent("five", 5, 0);
    logEventf(3, 0, "%s", "100%s");
    logEventText(std::string(300, 'x'), 0);
    EXPECT_EQ(nextReport(), "81 4 four");
    EXPECT_EQ(nextReport(), "81 3 100%s");
    EXPECT_EQ(nextReport(), "82 0 " + std::string(255, 'x'));
    EXPECT_EQ(nextReport(), "none");
}

TEST_F(EventLog, RecordsInTheBlackBoxWithoutALogServer) {
    logServerLevel.answerWith(nullptr);
    logEvent("not recorded", 0, 0);
    EXPECT_EQ(CBlackBox::SetThreshold(9), -1);
    EXPECT_EQ(CBlackBox::SetThreshold(5), 5);
    logEvent("recorded", 4, 0);
    logEvent("less important", 5, 0);
    logEvent("", 4, 0);
    logStartupEvent("", 4, 0);
    EXPECT_EQ(nextReport(), "214 4 recorded");
    EXPECT_EQ(nextReport(), "312 4 ");
    EXPECT_EQ(nextReport(), "none");
}

TEST_F(EventLog, NamesTheTaskAndTheMessageOfAFailure) {
    TaskMsgHeader message;
    msgInitHeader(&message, 7, 8);
    logUnexpectedMsg(message);
    EXPECT_EQ(nextReport(), "78 4 Unexpected Msg from <Int Lvl>: mt=7, st=8");

    EXPECT_EQ(msgQSend(0, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL), -1);
    logMsgQSendFailure(message, 0x1f);
    EXPECT_EQ(nextReport(), "79 3 msgQSend failed (mt=7, st=8) errno=3d0001, QID=0x1f");

    const int empty = msgQCreate(1, sizeof message, 0);
    EXPECT_EQ(msgQReceive(empty, &message, sizeof message, 1), -1);
    EXPECT_EQ(logMsgQReceiveFailure(empty), 1);
    EXPECT_EQ(nextReport(), "none");
}

}  // namespace
