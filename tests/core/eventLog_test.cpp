#include "core/log/eventLog.h"

#include <gtest/gtest.h>

#include "core/log/blackBox.h"
#include "core/log/maintenanceReport.h"
#include "core/messages/sendToTask.h"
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
        logServerLevel.bind([] { return 5; });
    }
    ~EventLog() override {
        logServerLevel.bind(nullptr);
        CBlackBox::SetThreshold(0);
        setTaskMsgQId(TASK_MOAM, 0);
    }

    std::string nextReport() {
        const auto message = TaskMessage::receive(m_queue, NO_WAIT);
        if (!message)
            return "none";
        const ReportKind kind{mtMAINTREPORT, message->header().nSubType};
        const MaintReportMsg report = message->get(kind).value();
        return std::to_string(kind.subType) + " " + std::to_string(static_cast<int>(report.level)) + " " +
               maintenanceReportText(kind, report);
    }

    TemporaryRoot m_root;
    const int m_queue = msgQCreate(10);
};

TEST_F(EventLog, SendsToTheLogServerWhatItWants) {
    logWarning("four");
    logNotice("five");
    logFailure("%s", "100%s");
    logAt(LogLevel::emergency, "%s", std::string(300, 'x').c_str());
    EXPECT_EQ(nextReport(), "81 4 four");
    EXPECT_EQ(nextReport(), "81 3 100%s");
    EXPECT_EQ(nextReport(), "81 0 " + std::string(253, 'x'));
    EXPECT_EQ(nextReport(), "none");
}

TEST_F(EventLog, RecordsInTheBlackBoxWithoutALogServer) {
    logServerLevel.bind(nullptr);
    logCritical("not recorded");
    EXPECT_EQ(CBlackBox::SetThreshold(9), -1);
    EXPECT_EQ(CBlackBox::SetThreshold(5), 5);
    logWarning("recorded");
    logNotice("less important");
    logWarning("%s", "");
    logStartupEvent(LogLevel::warning, "");
    EXPECT_EQ(nextReport(), "214 4 recorded");
    EXPECT_EQ(nextReport(), "312 4 ");
    EXPECT_EQ(nextReport(), "none");
}

TEST_F(EventLog, NamesTheTaskAndTheMessageOfAFailure) {
    const TaskMessage message(MessageKind<int>{7, 8}, 5);
    logUnexpectedMsg(message.header());
    EXPECT_EQ(nextReport(), "78 4 Unexpected Msg from <Int Lvl>: mt=7, st=8");

    EXPECT_FALSE(sendToQueue(0x1f, message));
    EXPECT_EQ(nextReport(), "79 3 msgQSend failed (mt=7, st=8) errno=3d0001, QID=0x1f");

    EXPECT_FALSE(message.get(MessageKind<std::string>{7, 8}));
    EXPECT_EQ(nextReport(), "81 3 Msg from <Int Lvl> refused, it carries another struct: mt=7, st=8");
    EXPECT_EQ(nextReport(), "none");
}

}  // namespace
