#include "core/messages/inbox.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/messages/sendToTask.h"

namespace {

using testing::ElementsAre;

// The test's own thread plays the task, on a queue that is filled beforehand.
class InboxTest : public testing::Test {
protected:
    InboxTest() { setTaskMsgQId(TASK_PHONE, queue); }
    ~InboxTest() override {
        setTaskMsgQId(TASK_PHONE, 0);
        msgQDelete(queue);
        msgQDelete(answers);
    }

    static void press(int key) { sendToTask(TASK_PHONE, KeyMsg{{}, key}, mtBUTTON, stPRESS); }
    static void post(int type, int argument = 0) { sendToTask(TASK_PHONE, TaskMsgHeader{}, type, 0, argument); }

    const int queue = msgQCreate(10, longestOf<KeyMsg>, 0);
    const int answers = msgQCreate(10, sizeof(TaskMsgHeader), 0);
    std::vector<int> keys;
    const Inbox::Taker noteKey = [this](const TaskMessage& message) {
        keys.push_back(message.as<KeyMsg>().keyCode);
        return true;
    };
};

TEST_F(InboxTest, InitialisesOnceAndBeforeItSaysSo) {
    const int ready = semBCreate(0, 0);
    press(1);
    post(mtGREETING, answers);
    post(mtSYSINIT, ready);
    press(2);
    post(mtSYSINIT);
    post(mtSHUTDOWN);
    press(3);

    int starts = 0;
    const auto initialise = [&] {
        ++starts;
        EXPECT_NE(semTake(ready, NO_WAIT), 0);
    };
    EXPECT_EQ(Inbox(TASK_PHONE).serve({.initialise = initialise, .take = noteKey, .deafUntilInitialised = true}), 0);
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(semTake(ready, NO_WAIT), 0);
    EXPECT_EQ(msgQNumMsgs(answers), 1);
    EXPECT_THAT(keys, ElementsAre(2));
    semDelete(ready);
}

TEST_F(InboxTest, KeepsTheTurnOfWhatWasPassedOver) {
    for (const int key : {1, 2, 3, 4})
        press(key);
    post(mtSHUTDOWN);
    Inbox inbox(TASK_PHONE);
    inbox.takeOutOfTurn(
        [&](const TaskMessage& message) { return message.as<KeyMsg>().keyCode == 3 && noteKey(message); });
    press(5);
    EXPECT_EQ(inbox.serve({.take = noteKey}), 0);
    EXPECT_THAT(keys, ElementsAre(3, 1, 2, 4));
}

TEST_F(InboxTest, DoesNotAnswerTheAnswersToItsOwnGreetings) {
    post(mtGREETING, answers);
    post(mtSHUTDOWN);
    Inbox(TASK_PHONE).serve({.take = noteKey, .takesGreetings = true});
    EXPECT_EQ(keys.size(), 1u);
    EXPECT_EQ(msgQNumMsgs(answers), 0);
}

TEST_F(InboxTest, WakesWhenSomethingIsDueAndEndsWhenItsQueueIsGone) {
    const Deadline due = Deadline::in(std::chrono::milliseconds(50));
    const auto deleteQueueInTime = [&] {
        if (due.passed())
            msgQDelete(queue);
        return due;
    };
    EXPECT_EQ(Inbox(TASK_PHONE).serve({.take = noteKey, .doWhatIsDue = deleteQueueInTime}), -1);
}

}  // namespace
