/*
 * Queues every message in advance and then calls tMoam in the test's own thread, so no waiting is
 * needed. The SHUTDOWN at the end makes it return, after which its output, the semaphore and the
 * answer queue are examined. The queue has to hold all of it, since nobody reads while the test is
 * posting: 18 messages in 40 places.
 */
#include "manager/maint/maintenanceTask.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/log/blackBox.h"
#include "core/log/maintenanceReport.h"
#include "core/messages/sendToTask.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/everyTask.h"
#include "manager/maint/syslogLine.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

using testing::HasSubstr;

void post(const TaskMessage& message) {
    ASSERT_TRUE(sendToTask(TASK_MOAM, message));
}

void postReport(ReportKind kind, const std::string& text) {
    // The argument 7 reappears as "data=7" in the printed report and as the last character of the
    // black box record.
    postToMaintenance(kind, {.argument = 7, .text = text});
}

TEST(MaintenanceTask, PrintsReportsAndKeepsTheLastTen) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    const int ready = semBCreate(0, 0), answers = msgQCreate(1);
    setTaskMsgQId(TASK_MOAM, msgQCreate(40));
    postReport(REPORT_TEXT, "too early");
    // Even before SYSTEM_INIT the ping must get its answer, while the report ahead of it is
    // dropped.
    post({WATCHDOG_PING, {answers}});
    post({SYSTEM_INIT, {ready}});
    for (int i = 1; i <= 11; i++)
        postReport(REPORT_TEXT, "failure " + std::to_string(i));
    // A kind of message this task does not handle. It is reported as an error and so takes a place
    // in the error log too.
    post(MessageKind<>{mtVOLUME, 5});
    post(PRINT_ERROR_LOG);
    postReport(BLACK_BOX_TEXT, "recorded");
    post(SHUTDOWN);

    testing::internal::CaptureStdout();
    EXPECT_EQ(tMoam(), 0);
    const std::string output = testing::internal::GetCapturedStdout();

    EXPECT_EQ(semTake(ready, NO_WAIT), 0);
    EXPECT_EQ(msgQNumMsgs(answers), 1);
    EXPECT_THAT(output, Not(HasSubstr("too early")));
    EXPECT_THAT(output, HasSubstr("<Int Lvl> Error: failure 1, data=7, errno=0 \n"));
    EXPECT_THAT(output, HasSubstr("received unexpected msg: Type=37, SubType=5, Sender=<Int Lvl> \n"));
    // Cuts off what was printed as the reports came in, where "failure 2" does appear. Eleven
    // failures and the unexpected message make twelve entries, so the last ten begin with failure
    // 3.
    const std::string list = output.substr(output.find("IPT Error Log (10)"));
    EXPECT_THAT(list, HasSubstr("failure 3\n"));
    EXPECT_THAT(list, Not(HasSubstr("failure 2\n")));
    EXPECT_EQ(CBlackBox::getInstance().ReadRecentRecord(0), "Dec 99 23:59:59:<Int Lvl>:recorded 7");
}

TEST(SyslogLine, NamesThePhoneAndTheTask) {
    const ErrorEntry entry{.level = 4, .task = "tPhone", .text = "x"};
    // Facility 21 and level 4 give 21 * 8 + 4 = 172.
    EXPECT_EQ(syslogLine(entry, "Jul  5 09:03:07", "10.0.0.5", "3001"), "<172>Jul  5 09:03:07 10.0.0.5 3001 tPhone: x");
    EXPECT_EQ(syslogLine(entry, "Jul  5 09:03:07", "10.0.0.5", ""), "<172>Jul  5 09:03:07 10.0.0.5  tPhone: x");
}

}  // namespace
