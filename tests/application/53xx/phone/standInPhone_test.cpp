#include "application/53xx/phone/standInPhone.h"

#include <gtest/gtest.h>

#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/everyTask.h"

namespace {

TEST(StandInAudio, TellsTheUiManagerWhenThePhoneGoesOffAndOnTheHook) {
    for (const int task : {TASK_AUDIO, TASK_UIMGR})
        setTaskMsgQId(task, msgQCreate(10));
    for (const auto event : {HANDSET_LIFTED, HANDSET_LIFTED, HANDSET_REPLACED, HANDSET_REPLACED})
        sendToTask(TASK_AUDIO, event);
    // Queued before the task starts, so that it handles the events, then ends, and the join
    // returns.
    sendToTask(TASK_AUDIO, SHUTDOWN);
    EXPECT_EQ(taskJoin(taskSpawn("tAudio", 70, 0, 0, standInAudio), WAIT_FOREVER), 0);

    std::vector<std::pair<int, int>> answers;
    while (const auto answer = TaskMessage::receive(getTaskMsgQId(TASK_UIMGR), NO_WAIT))
        answers.emplace_back(answer->header().nType, answer->header().nSubType);
    // A repeated event is not reported again.
    EXPECT_EQ(answers, (std::vector<std::pair<int, int>>{{7, 31}, {7, 30}}));
}

}  // namespace
