#include "core/log/moduleLogger.h"

#include <gtest/gtest.h>

#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

TEST(ModuleLogger, ReloadsWhileTasksLog) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    testing::internal::CaptureStdout();
    int tasks[4];
    for (int& task : tasks)
        task = taskSpawn("logs", 100, 0, 0, [] {
            while (!taskStopRequested())
                LMM_Log(LMM_RAS_ID, LMM_PRIO_INFO, "line");
            return 0;
        });
    for (int i = 0; i < 50; i++)
        LMM_Reload(1);
    for (const int task : tasks) {
        taskDelete(task);
        EXPECT_EQ(taskJoin(task, 10s), 0);
    }
    EXPECT_NE(testing::internal::GetCapturedStdout().find("\nline\n"), std::string::npos);
}
