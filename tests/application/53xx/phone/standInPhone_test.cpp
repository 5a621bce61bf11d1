#include "application/53xx/phone/standInPhone.h"

#include <gtest/gtest.h>

#include "core/messages/sendToTask.h"

namespace {

TEST(StandInAudio, TellsTheUiManagerWhenThePhoneGoesOffAndOnTheHook) {
    for (const int task : {TASK_AUDIO, TASK_UIMGR})
        setTaskMsgQId(task, msgQCreate(10, sizeof(TaskMsgHeader), 0));
    for (const int event : {stHANDOFFHK, stHANDOFFHK, stHANDONHK, stHANDONHK})
        sendToTask(TASK_AUDIO, mtSWHOOK, event);
    sendToTask(TASK_AUDIO, mtSHUTDOWN, 0);
    EXPECT_EQ(taskJoin(taskSpawn("tAudio", 70, 0, 0, standInAudio), WAIT_FOREVER), 0);

    std::vector<std::pair<int, int>> answers;
    for (TaskMsgHeader answer; msgQReceive(getTaskMsgQId(TASK_UIMGR), &answer, sizeof answer, NO_WAIT) > 0;)
        answers.emplace_back(answer.nType, answer.nSubType);
    EXPECT_EQ(answers, (std::vector<std::pair<int, int>>{{7, 31}, {7, 30}}));
}

}  // namespace
