#include "manager/config/configurationTask.h"

#include <gtest/gtest.h>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/configuration.h"
#include "core/messages/to/everyTask.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

TEST(ConfigurationTask, AnswersAPingAndSavesTheSettings) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    std::filesystem::create_directories(root.path() / "VelorDir/customerdata");
    const auto settingsFile = root.path() / "VelorDir/customerdata/config.ini";
    setSetting<eDATA_NVLOGSTAT>(3);

    const int answers = msgQCreate(1);
    const int queue = msgQCreate(10);
    setTaskMsgQId(TASK_CONFIG, queue);
    const auto post = [queue](const TaskMessage& message) { message.send(queue); };
    const int task = taskSpawn("tConfig", 200, 0, 0, tConfig);
    post({WATCHDOG_PING, {answers}});
    EXPECT_EQ(TaskMessage::receive(answers, 30s).value().get(WATCHDOG_PING).value().queue, queue);

    testing::internal::CaptureStdout();
    post({SYSTEM_INIT, {}});
    post(SAVE_SETTINGS);
    post(MessageKind<>{mtCONTROL, 2});
    post(SHUTDOWN);
    EXPECT_EQ(taskJoin(task, 5s), 0);
    EXPECT_TRUE(std::filesystem::exists(settingsFile));
    const std::string output = testing::internal::GetCapturedStdout();
    EXPECT_EQ(output.find("mt=65"), std::string::npos);
    EXPECT_NE(output.find("Unexpected Msg from <Int Lvl>: mt=6, st=2"), std::string::npos);
}
