// Tests the top line by sending messages to its task.
#include <algorithm>
#include <atomic>
#include <vector>

#include "core/messages/messages.h"
#include "core/messages/to/everyTask.h"
#include "core/messages/to/topLine.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/topLineTask.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/support/caughtUp.h"
#include "tests/support/soon.h"

namespace {

using testing::HasSubstr;

// Runs the real topLineTask beside the test and reaches the line in two ways: by messages through
// the queue, and by direct calls on `line`. The member initialisers below run before the
// constructor's body, so the queue already exists when it is registered.
class TopLine : public ScreenTest {
protected:
    TopLine() {
        // Registered before the task is spawned, so that the task finds its queue no matter how
        // soon it runs.
        setTaskMsgQId(TASK_TOPLINE, queue);
        task = taskSpawn("tTopLine", 201, 0, 0, topLineTask);
        // This text comes ahead of SYSTEM_INIT and must be dropped. If it were kept, it would turn
        // up in the exact texts that the tests expect, such as a plain "4711".
        sendText(TOP_LINE_DISPLAY, u"Too early");
        send({SYSTEM_INIT, {}});
    }
    // The task has to be gone before its queue is deleted, as it may be waiting on it. The join
    // has a time limit, so a task that ignores SHUTDOWN fails the test instead of hanging it.
    ~TopLine() override {
        send(SHUTDOWN);
        EXPECT_EQ(taskJoin(task, timeout), 0);
        setTaskMsgQId(TASK_TOPLINE, 0);
        msgQDelete(queue);
    }

    // A failed ASSERT leaves just this helper; the test itself goes on.
    void send(const TaskMessage& message) { ASSERT_TRUE(message.send(queue, timeout)); }
    // A text sent with 0 seconds has no time limit and stays until another message removes or
    // covers it.
    void sendText(MessageKind<TopLineText> kind, const std::u16string& text, int seconds = 0) {
        send({kind, {text, seconds}});
    }

    // Sending returns before the task has acted, so anything that looks at the line must wait here
    // first.
    void awaitTask() { EXPECT_TRUE(waitForQueuedMessages(TASK_TOPLINE)); }
    // Cuts the top line out of the picture, so that changes elsewhere on the screen do not affect
    // a comparison.
    QImage lookAtLine(const std::string& name) {
        awaitTask();
        return part(look(name), layout.topLine);
    }
    // Returns the first line of the shown texts. If there is no newline, find gives npos and
    // substr keeps the whole text.
    std::string read() {
        awaitTask();
        const std::string texts = shownTexts();
        return texts.substr(0, texts.find('\n'));
    }

    const std::chrono::seconds timeout = 30s;
    const int queue = msgQCreate(70);
    CTopLine& line = *views.getTopLine();
    int task = 0;
};
INSTANTIATE_TEST_SUITE_P(Displays, TopLine, THREE_DISPLAYS);

TEST_P(TopLine, ShowsWhatOtherTasksSendAboveAList) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    sendText(TOP_LINE_DATE, u" 4:35pm 12/26   ");
    sendText(TOP_LINE_EXTENSION, u"4711");
    const QImage idle = lookAtLine("top-idle");
    // Two blanks separate the fields, and the blanks at both ends of the date are gone.
    EXPECT_EQ(read(), "4711  4:35pm 12/26");

    sendText(TOP_LINE_DISPLAY, u"Anna 4712");
    // These two calls bypass the queue and may take effect before the message sent above is
    // handled. That does no harm here, because the picture is taken after the task has caught up.
    line.setTimerText(u"0:42");
    line.setIcon(WIDGET_ICON_TOP_ACTIVE, true);
    lookAtLine("top-call");
    EXPECT_THAT(read(), HasSubstr("4711  Anna 4712  0:42"));

    send(TOP_LINE_LOG_OFF);
    EXPECT_EQ(read(), "4:35pm 12/26");
    sendText(TOP_LINE_EXTENSION, u"4711");
    // Comparing pixels covers what the texts cannot tell: logging off must also have removed the
    // active icon.
    EXPECT_EQ(lookAtLine("top-again"), idle);
}

TEST_P(TopLine, HasAPictureOfItsOwnForEverySignAndCallState) {
    // Starting with the empty line means that a sign which draws nothing counts as a duplicate and
    // fails.
    std::vector<QImage> seen = {lookAtLine("top-empty")};
    // Compares the line with each picture collected so far, not just with the preceding one, and
    // then adds it to the collection.
    const auto expectNew = [&](const std::string& name) {
        const QImage now = lookAtLine("top-" + name);
        EXPECT_EQ(std::ranges::count(seen, now), 0) << name;
        seen.push_back(now);
    };
    const struct {
        const char* name;
        TaskMessage on, off;
    } SIGNS[] = {
        {"mute", {TOP_LINE_MUTE, true}, {TOP_LINE_MUTE, false}},
        {"forwarded", {TOP_LINE_ROUTING, CallRouting::sentElsewhere}, {TOP_LINE_ROUTING, CallRouting::ordinary}},
        {"extended", {TOP_LINE_ROUTING, CallRouting::alsoOnAnotherPhone}, {TOP_LINE_ROUTING, CallRouting::ordinary}},
        {"better", {TOP_LINE_QUALITY, LineQuality::better}, {TOP_LINE_QUALITY, LineQuality::ordinary}},
        {"worse", {TOP_LINE_QUALITY, LineQuality::worse}, {TOP_LINE_QUALITY, LineQuality::ordinary}},
        {"recorded", {TOP_LINE_CAPTURE, {.recorded = true}}, {TOP_LINE_CAPTURE, {}}},
        {"controlled", {TOP_LINE_CAPTURE, {.remotelyControlled = true}}, {TOP_LINE_CAPTURE, {}}},
        {"unnamed", {TOP_LINE_UNNAMED, true}, {TOP_LINE_UNNAMED, false}},
    };
    for (const auto& sign : SIGNS) {
        send(sign.on);
        expectNew(std::string("sign-") + sign.name);
        // Without this, the next picture could be new merely because two signs stand side by side.
        send(sign.off);
    }
    for (const int indicator : {9, 10, 11, 13, 14, 16}) {
        line.setCallIndicator(indicator, true);
        expectNew("state" + std::to_string(indicator));
    }
    // The call indicators above were not switched off one by one as the signs were, so indicator 0
    // is set before the ringer sign is tried.
    line.setCallIndicator(0, true);
    line.setRingerOffIndicator(-1);
    expectNew("ringer-off");

    for (const auto& sign : SIGNS)
        send(sign.on);
    // The loop sent TOP_LINE_CAPTURE twice, each time with one flag set, so a single message now
    // carries both.
    send({TOP_LINE_CAPTURE, {true, true}});
    send({TOP_LINE_MISSED_CALLS, 12});
    sendText(TOP_LINE_EXTENSION, u"4711");
    sendText(TOP_LINE_DATE, u"14:05    3/03   ");
    line.setIcon(WIDGET_ICON_TOP_ALERTING, true);
    expectNew("all");
    EXPECT_THAT(read(), HasSubstr("12"));
    EXPECT_EQ(line.getMuteIndicator(), 1);
    line.setDisplayMode(true, true);
    expectNew("reversed");
    // Ends the reversed mode, so that the volume pictures are taken in the ordinary one.
    line.setDisplayMode(false, true);

    // Three paths at two levels give six pictures, which must also differ from each other: level 7
    // of the headset may not look like level 7 of the handset.
    for (const auto path : {TOP_LINE_HEADSET_VOLUME, TOP_LINE_HANDSET_VOLUME, TOP_LINE_SPEAKER_VOLUME})
        for (const int level : {7, 16}) {
            send({path, level});
            expectNew("volume" + std::to_string(path.subType) + "." + std::to_string(level));
        }
}

TEST_P(TopLine, ShortensAMessageThatHasNoRoom) {
    sendText(TOP_LINE_EXTENSION, u"4711");
    // The text has 18 + 300 = 318 characters. It also displaces the extension, since the line must
    // begin with the message itself.
    sendText(TOP_LINE_PUSH, u"Fire drill at noon" + std::u16string(300, u'!'));
    lookAtLine("top-long");
    EXPECT_THAT(read(), AllOf(testing::StartsWith("Fire drill at noon!"), testing::EndsWith("…")));
}

using TopLineTexts = TopLine;
// The alias gives the tests below a suite name of their own, so they run on one display instead of
// three; they compare texts, not pictures.
INSTANTIATE_TEST_SUITE_P(Display, TopLineTexts, ONE_DISPLAY);

TEST_P(TopLineTexts, ReplaceOrCoverEachOther) {
    struct Step {
        MessageKind<TopLineText> kind;
        std::u16string text;
        const char* shown;
    };
    // The steps build on each other, so their order matters. The agent and the extension replace
    // one another in the first place. In the second place "Anna  4712" covers "555", and "Saving"
    // covers both for a while; 40 blanks remove the display text, and "555" appears again. Runs of
    // blanks inside a text shrink to two. The unknown subtype 999 at the end must change nothing.
    const Step steps[] = {
        {TOP_LINE_EXTENSION, u"4711", "4711"},
        {TOP_LINE_AGENT, u"88", "88"},
        {TOP_LINE_EXTENSION, u"4711", "4711"},
        {TOP_LINE_CALL_INFO, u"555", "4711  555"},
        {TOP_LINE_DISPLAY, u"  Anna      4712   ", "4711  Anna  4712"},
        {TOP_LINE_PROGRESS, u"Saving", "4711  Saving"},
        {TOP_LINE_PROGRESS, u"", "4711  Anna  4712"},
        {TOP_LINE_DISPLAY, std::u16string(40, u' '), "4711  555"},
        {TOP_LINE_BROWSER_TITLE, u"Canteen", "4711  Canteen"},
        {{mtTOPLINE, 999}, u"Unknown", "4711  Canteen"},
    };
    for (const Step& step : steps) {
        sendText(step.kind, step.text);
        EXPECT_EQ(read(), step.shown) << step.kind.subType;
    }
    // The reset clears the browser title and the call information under it, but keeps the
    // extension.
    send(TOP_LINE_RESET);
    EXPECT_EQ(read(), "4711");
}

TEST_P(TopLineTexts, GiveTheirPlaceBackWhenTheyHaveHadTheirTime) {
    sendText(TOP_LINE_DISPLAY, u"Anna");
    sendText(TOP_LINE_SHORT_TEXT, u"0:42", 1);
    // Replaces a text that had one second to live. When that second is over, it must not take this
    // text with it.
    sendText(TOP_LINE_SHORT_TEXT, u"Stays");
    // Started just before the volume is sent. If the volume left the line in clearly less than
    // three seconds, the deadline would not have passed at the end and the last check would fail.
    const Deadline volumeShown = Deadline::in(3s);
    sendText(TOP_LINE_PROGRESS, u"Saved", 1);
    send({TOP_LINE_HANDSET_VOLUME, 7});
    awaitTask();
    // The result of the wait is ignored on purpose, since the comparison after it fails in the
    // same case and prints the actual text.
    soon([] { return shownTexts() == "Anna  Stays\n"; });  // no message wakes the task
    EXPECT_EQ(shownTexts(), "Anna  Stays\n");
    EXPECT_TRUE(volumeShown.passed());
}

TEST_P(TopLineTexts, MakeWayForTheLineOfTheRemoteApplication) {
    // Supplies the record that the task shows on TOP_LINE_REMOTE_APP, so it must be bound before
    // that message is sent.
    remoteAppTopLine.bind([] {
        StatusLineRecord record;
        record.lineMode = LINE_REMOTE_80;
        record.fields[0].setText(u"Anna 201");
        record.fields[1].setText(u"14:05");
        return std::optional(record);
    });
    sendText(TOP_LINE_EXTENSION, u"4711");
    send(TOP_LINE_REMOTE_APP);
    EXPECT_EQ(read(), "Anna 201  14:05");
    // The extension was sent before the remote line took over and must have been kept underneath
    // it.
    send(TOP_LINE_RESET);
    EXPECT_EQ(read(), "4711");
    remoteAppTopLine.bind(nullptr);
}

TEST_P(TopLineTexts, SoundThePushTonesAndWakeThePhone) {
    // The task's thread adds to this while the test's thread reads it, hence atomic; static lets
    // the lambda use it without a capture. As it keeps its value between runs, the check below
    // sets it back to 0.
    static std::atomic<int> tones{0};
    const int idleTimer = msgQCreate(4);
    // The test's own queue takes the place of the idle timer's, so that the messages which would
    // wake the phone can be counted.
    setTaskMsgQId(TASK_IDLETIMER, idleTimer);
    soundPushTones.bind([](int count) { tones += count; });
    takeWakeFlag.bind([] { return true; });

    send({TOP_LINE_PUSH, {.text = u"Fire drill", .alerts = 2}});
    sendText(TOP_LINE_DISPLAY, u"Wake-up call");
    awaitTask();
    EXPECT_EQ(tones.exchange(0), 2);
    // Two texts were sent while the wake flag was up throughout, yet exactly one message may reach
    // the idle timer.
    EXPECT_EQ(msgQNumMsgs(idleTimer), 1);

    // The bindings and the queue number are global. They are withdrawn before the queue is
    // deleted, so that no later test sends to a dead queue.
    soundPushTones.bind(nullptr);
    takeWakeFlag.bind(nullptr);
    setTaskMsgQId(TASK_IDLETIMER, 0);
    msgQDelete(idleTimer);
}

}  // namespace
