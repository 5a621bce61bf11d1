#include "manager/config/configurationTask.h"

#include <gtest/gtest.h>

#include "core/messages/messages.h"
#include "core/messages/taskNumbers.h"
#include "manager/data/dataMgr.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

TEST(ConfigurationTask, AnswersAGreetingAndSavesTheSettings) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    std::filesystem::create_directories(root.path() / "VelorDir/customerdata");
    const auto settingsFile = root.path() / "VelorDir/customerdata/config.ini";
    CDataMgr::getInstance()->setValue_ushort(eDATA_NVLOGSTAT, 3, SET_BY_APP);

    const int answers = msgQCreate(1, sizeof(TaskMsgHeader), 0);
    const int queue = msgQCreate(10, sizeof(TaskMsgHeader), 0);
    setTaskMsgQId(TASK_CONFIG, queue);
    const auto post = [queue](MessageType type, int subType, int argument) {
        TaskMsgHeader message;
        msgInitHeader(&message, type, subType, argument);
        msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL);
    };
    const int task = taskSpawn("tConfig", 200, 0, 0, tConfig);
    post(mtGREETING, 0, answers);
    TaskMsgHeader answer;
    EXPECT_EQ(msgQReceive(answers, &answer, sizeof answer, 5 * sysClkRateGet()), int{sizeof answer});
    EXPECT_EQ(answer.nType, mtGREETING);
    EXPECT_EQ(answer.nArg0, queue);

    testing::internal::CaptureStdout();
    post(mtSYSINIT, 0, 0);
    post(mtSTORE, stSAVESTORE, 0);
    post(MessageType{65}, 0, 0);
    post(mtCONTROL, 2, 0);
    post(mtSHUTDOWN, 0, 0);
    EXPECT_EQ(taskJoin(task, 5 * sysClkRateGet()), 0);
    EXPECT_TRUE(std::filesystem::exists(settingsFile));
    const std::string output = testing::internal::GetCapturedStdout();
    EXPECT_EQ(output.find("mt=65"), std::string::npos);
    EXPECT_NE(output.find("Unexpected Msg from <Int Lvl>: mt=6, st=2"), std::string::npos);
}
