#include "core/messages/inbox.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/timers/messageTimer.h"
#include "platform/tasks/cancellation.h"
#include "tests/support/soon.h"

namespace {

using testing::ElementsAre;

// The test's own thread acts as the task, with a queue that is filled beforehand.
class InboxTest : public testing::Test {
protected:
    InboxTest() { setTaskMsgQId(TASK_PHONE, queue); }
    ~InboxTest() override {
        setTaskMsgQId(TASK_PHONE, 0);
        msgQDelete(queue);
        msgQDelete(answers);
    }

    static void press(int key) { sendToTask(TASK_PHONE, KEY_PRESSED, {key}); }
    static void post(const TaskMessage& message) { sendToTask(TASK_PHONE, message); }

    const int queue = msgQCreate(10);
    const int answers = msgQCreate(10);
    std::vector<int> keys;
    const Inbox::Handler noteKey = [this](const TaskMessage& message) {
        keys.push_back(message.get(KEY_PRESSED).value_or(KeyMsg()).keyCode);
        return true;
    };
};

TEST_F(InboxTest, ADescriptorThatIsAlwaysReadableStarvesNoMessage) {
    Cancellation busy, quiet;
    busy.request();
    const auto read = [&](int descriptor) {
        EXPECT_EQ(descriptor, busy.descriptor());
        keys.push_back(0);
        if (keys.size() == 4)
            post(SHUTDOWN);
    };
    press(1);
    const auto descriptors = [&] { return std::vector{quiet.descriptor(), -1, busy.descriptor()}; };
    EXPECT_EQ(Inbox(TASK_PHONE).serve({.handle = noteKey, .descriptors = descriptors, .read = read}), 0);
    EXPECT_THAT(keys, ElementsAre(0, 1, 0, 0));
}

TEST_F(InboxTest, InitialisesOnceAndBeforeItSaysSo) {
    const int ready = semBCreate(0, 0);
    press(1);
    post({WATCHDOG_PING, {answers}});
    post({SYSTEM_INIT, {ready}});
    press(2);
    post({SYSTEM_INIT, {}});
    post(SHUTDOWN);
    press(3);

    int starts = 0;
    const auto initialise = [&] {
        ++starts;
        EXPECT_NE(semTake(ready, NO_WAIT), 0);
    };
    EXPECT_EQ(Inbox(TASK_PHONE).serve({.initialise = initialise, .handle = noteKey, .requiresInit = true}), 0);
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(semTake(ready, NO_WAIT), 0);
    EXPECT_EQ(msgQNumMsgs(answers), 1);
    EXPECT_THAT(keys, ElementsAre(2));
    semDelete(ready);
}

TEST_F(InboxTest, KeepsTheTurnOfWhatWasPassedOver) {
    for (const int key : {1, 2, 3, 4})
        press(key);
    post(SHUTDOWN);
    Inbox inbox(TASK_PHONE);
    inbox.dispatchPending([&](const TaskMessage& message) {
        return message.is(KEY_PRESSED) && message.get(KEY_PRESSED)->keyCode == 3 && noteKey(message);
    });
    press(5);
    EXPECT_EQ(inbox.serve({.handle = noteKey}), 0);
    EXPECT_THAT(keys, ElementsAre(3, 1, 2, 4));
}

TEST_F(InboxTest, DoesNotAnswerTheAnswersToItsOwnPings) {
    post({WATCHDOG_PING, {answers}});
    post(SHUTDOWN);
    Inbox(TASK_PHONE).serve({.handle = noteKey, .handlesPings = true});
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
    EXPECT_EQ(Inbox(TASK_PHONE).serve({.handle = noteKey, .runTimers = deleteQueueInTime}), -1);
}

TEST_F(InboxTest, GetsNoMessageOfATimerThatWasCancelledOrStartedAnew) {
    MessageTimer timer;
    timer.start(0ms, TASK_PHONE, KEY_PRESSED, {1});
    ASSERT_TRUE(soon([&] { return msgQNumMsgs(queue) == 1; }));
    timer.cancel();
    timer.start(0ms, TASK_PHONE, KEY_PRESSED, {2});
    ASSERT_TRUE(soon([&] { return msgQNumMsgs(queue) == 2; }));
    timer.start(1ms, TASK_PHONE, KEY_PRESSED, {3});
    EXPECT_TRUE(timer.isRunning());
    noteKey(TaskMessage::receive(queue, 30s).value());
    EXPECT_THAT(keys, ElementsAre(3));
    EXPECT_FALSE(timer.isRunning());
}

TEST_F(InboxTest, GetsTheMessageOfATimerThatFoundTheQueueFull) {
    while (TaskMessage(KEY_PRESSED, {1}).send(queue)) {
    }
    const uint32_t runsBefore = wdCounts().routinesRun;
    MessageTimer timer;
    timer.start(0ms, TASK_PHONE, SHUTDOWN);
    ASSERT_TRUE(soon([&] { return wdCounts().routinesRun > runsBefore; }));
    EXPECT_EQ(Inbox(TASK_PHONE).serve({.handle = noteKey}), 0);
}

}  // namespace
