#include "manager/maint/maintenanceTask.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/log/blackBox.h"
#include "core/log/maintenanceReport.h"
#include "core/messages/taskNumbers.h"
#include "manager/maint/syslogLine.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

using testing::HasSubstr;

void post(MessageType type, int subType = 0, int argument = 0) {
    TaskMsgHeader message;
    msgInitHeader(&message, type, subType, argument);
    ASSERT_EQ(msgQSend(getTaskMsgQId(TASK_MOAM), &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL), 0);
}

void postReport(MessageSubType subType, const std::string& text) {
    MaintReportMsg report{.level = 3, .argument = 7};
    setReportText(report, text);
    postToMaintenance(report, subType);
}

TEST(MaintenanceTask, PrintsReportsAndKeepsTheLastTen) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    const int ready = semBCreate(0, 0), answers = msgQCreate(1, sizeof(TaskMsgHeader), 0);
    setTaskMsgQId(TASK_MOAM, msgQCreate(40, sizeof(MaintReportMsg), 0));
    postReport(stREPORTTEXT, "too early");
    post(mtGREETING, 0, answers);
    post(mtSYSINIT, 0, ready);
    for (int i = 1; i <= 11; i++)
        postReport(stREPORTTEXT, "failure " + std::to_string(i));
    post(mtVOLUME, 5);
    post(mtMAINTREPORT, stREPORTPRINT);
    postReport(stBLACKBOXTEXT, "recorded");
    post(mtSHUTDOWN);

    testing::internal::CaptureStdout();
    EXPECT_EQ(tMoam(), 0);
    const std::string output = testing::internal::GetCapturedStdout();

    EXPECT_EQ(semTake(ready, NO_WAIT), 0);
    EXPECT_EQ(msgQNumMsgs(answers), 1);
    EXPECT_THAT(output, Not(HasSubstr("too early")));
    EXPECT_THAT(output, HasSubstr("<Int Lvl> Error: failure 1, data=7, errno=0 \n"));
    EXPECT_THAT(output, HasSubstr("received unexpected msg: Type=37, SubType=5, Sender=<Int Lvl> \n"));
    const std::string list = output.substr(output.find("IPT Error Log (10)"));
    EXPECT_THAT(list, HasSubstr("failure 3\r\n"));
    EXPECT_THAT(list, Not(HasSubstr("failure 2\r\n")));
    EXPECT_EQ(CBlackBox::getInstance().ReadRecentRecord(0), "Dec 99 23:59:59:<Int Lvl>:recorded 7");
}

TEST(SyslogLine, NamesThePhoneAndTheTask) {
    const ErrorEntry entry{.level = 4, .task = "tPhone", .text = "x"};
    EXPECT_EQ(syslogLine(entry, "Jul  5 09:03:07", "10.0.0.5", "3001"), "<172>Jul  5 09:03:07 10.0.0.5 3001 tPhone: x");
    EXPECT_EQ(syslogLine(entry, "Jul  5 09:03:07", "10.0.0.5", ""), "<172>Jul  5 09:03:07 10.0.0.5  tPhone: x");
}

}  // namespace
