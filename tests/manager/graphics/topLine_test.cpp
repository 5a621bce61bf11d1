// The top line, fed through the queue of its task.
#include <algorithm>
#include <atomic>
#include <vector>

#include "core/messages/messages.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/topLineTask.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/support/soon.h"

namespace {

using testing::HasSubstr;

class TopLine : public ScreenTest {
protected:
    TopLine() {
        setTaskMsgQId(TASK_TOPLINE, queue);
        task = taskSpawn("tTopLine", 201, 0, 0, topLineTask);
        sendText(stTLDISPLAY, u"Too early");
        send(TaskMsgHeader{}, mtSYSINIT, 0);
    }
    ~TopLine() override {
        send(TaskMsgHeader{}, mtSHUTDOWN, 0);
        EXPECT_EQ(taskJoin(task, patience), 0);
        setTaskMsgQId(TASK_TOPLINE, 0);
        msgQDelete(queue);
        msgQDelete(answers);
    }

    template <typename Message>
    void send(Message message, int type, int subType, size_t length = sizeof(Message)) {
        msgInitHeader(&message, type, subType, type == mtGREETING ? answers : 0);
        ASSERT_EQ(msgQSend(queue, &message, length, patience, MSG_PRI_NORMAL), 0);
    }
    void sendText(int subType, const std::u16string& text, int seconds = 0) {
        TopLineTextMsg message;
        message.seconds = seconds;
        text.copy(message.text, TopLineTextMsg::TEXT_UNITS);
        send(message, mtTOPLINE, subType);
    }
    void sendValue(int subType, int value, int count = 0) {
        send(TopLineValueMsg{.value = value, .count = count}, mtTOPLINE, subType);
    }
    void sendDate(const std::u16string& text) {
        TopLineDateMsg message;
        text.copy(message.text, std::size(message.text));
        send(message, mtDATETIME, 0);
    }

    void awaitTask() {
        TaskMsgHeader answer;
        send(TaskMsgHeader{}, mtGREETING, 0);
        EXPECT_GT(msgQReceive(answers, &answer, sizeof answer, patience), 0);
    }
    QImage lookAtLine(const std::string& name) {
        awaitTask();
        return part(look(name), layout.topLine);
    }
    std::string read() {
        awaitTask();
        const std::string texts = shownTexts();
        return texts.substr(0, texts.find('\n'));
    }

    const int patience = 30 * sysClkRateGet();
    const int queue = msgQCreate(70, sizeof(TopLineTextMsg), 0);
    const int answers = msgQCreate(4, sizeof(TaskMsgHeader), 0);
    CTopLine& line = *views.getTopLine();
    int task = 0;
};
INSTANTIATE_TEST_SUITE_P(Displays, TopLine, THREE_DISPLAYS);

TEST_P(TopLine, ShowsWhatOtherTasksSendAboveAList) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    sendDate(u" 4:35pm 12/26   ");
    sendText(stTLEXTENSION, u"4711");
    const QImage idle = lookAtLine("top-idle");
    EXPECT_EQ(read(), "4711  4:35pm 12/26");

    sendText(stTLDISPLAY, u"Anna 4712");
    line.setTimerText(u"0:42");
    line.setIcon(WIDGET_ICON_TOP_ACTIVE, true);
    lookAtLine("top-call");
    EXPECT_THAT(read(), HasSubstr("4711  Anna 4712  0:42"));

    sendValue(stTLLOGOFF, 0);
    EXPECT_EQ(read(), "4:35pm 12/26");
    sendText(stTLEXTENSION, u"4711");
    EXPECT_EQ(lookAtLine("top-again"), idle);
}

TEST_P(TopLine, HasAPictureOfItsOwnForEverySignAndCallState) {
    std::vector<QImage> seen = {lookAtLine("top-empty")};
    const auto expectNew = [&](const std::string& name) {
        const QImage now = lookAtLine("top-" + name);
        EXPECT_EQ(std::ranges::count(seen, now), 0) << name;
        seen.push_back(now);
    };
    const std::pair<int, int> SIGNS[] = {{stTLMUTE, 1},    {stTLFEATURE, 1}, {stTLFEATURE, 3}, {stTLQUALITY, 1},
                                         {stTLQUALITY, 3}, {stTLCAPTURE, 1}, {stTLCAPTURE, 2}, {stUNNAMED, 1}};
    for (const auto& [subType, value] : SIGNS) {
        sendValue(subType, value);
        expectNew("sign" + std::to_string(subType) + "." + std::to_string(value));
        sendValue(subType, 0);
    }
    for (const int indicator : {9, 10, 11, 13, 14, 16}) {
        line.setCallIndicator(indicator, true);
        expectNew("state" + std::to_string(indicator));
    }
    line.setCallIndicator(0, true);
    line.setRingerOffIndicator(-1);
    expectNew("ringer-off");

    for (const auto& [subType, value] : SIGNS)
        sendValue(subType, subType == stTLCAPTURE ? 3 : value);
    sendValue(stTLMISSEDCALLS, 1, 12);
    sendText(stTLEXTENSION, u"4711");
    sendDate(u"14:05    3/03   ");
    line.setIcon(WIDGET_ICON_TOP_ALERTING, true);
    expectNew("all");
    EXPECT_THAT(read(), HasSubstr("12"));
    EXPECT_EQ(line.getMuteIndicator(), 1);
    line.setDisplayMode(true, true);
    expectNew("reversed");
    line.setDisplayMode(false, true);

    for (const int path : {stTLHEADSETVOLUME, stTLHANDSETVOLUME, stTLSPEAKERVOLUME})
        for (const int level : {7, 16}) {
            send(TopLineValueMsg{.value = level}, mtVOLUME, path);
            expectNew("volume" + std::to_string(path) + "." + std::to_string(level));
        }
}

TEST_P(TopLine, ShortensAMessageThatHasNoRoom) {
    sendText(stTLEXTENSION, u"4711");
    sendText(stTLPUSH, u"Fire drill at noon" + std::u16string(300, u'!'));  // and no end
    lookAtLine("top-long");
    EXPECT_THAT(read(), AllOf(testing::StartsWith("Fire drill at noon!"), testing::EndsWith("…")));
}

using TopLineTexts = TopLine;
INSTANTIATE_TEST_SUITE_P(Display, TopLineTexts, ONE_DISPLAY);

TEST_P(TopLineTexts, ReplaceOrCoverEachOther) {
    struct Step {
        int subType;
        std::u16string text;
        const char* shown;
    };
    const Step steps[] = {
        {stTLEXTENSION, u"4711", "4711"},
        {stTLAGENT, u"88", "88"},
        {stTLEXTENSION, u"4711", "4711"},
        {stTLCALLINFO, u"555", "4711  555"},
        {stTLDISPLAY, u"  Anna      4712   ", "4711  Anna  4712"},
        {stTLPROGRESS, u"Saving", "4711  Saving"},
        {stTLPROGRESS, u"", "4711  Anna  4712"},
        {stTLDISPLAY, std::u16string(40, u' '), "4711  555"},
        {stTLBROWSERTITLE, u"Canteen", "4711  Canteen"},
        {stTLORDINARY, u"", "4711"},
        {999, u"Unknown", "4711"},
    };
    for (const Step& step : steps) {
        sendText(step.subType, step.text);
        EXPECT_EQ(read(), step.shown) << step.subType;
    }
}

TEST_P(TopLineTexts, EndWhereTheirMessageEnds) {
    sendText(stTLDISPLAY, u"A longer one before");
    send(TopLineTextMsg{.text = u"Short, and more"}, mtTOPLINE, stTLDISPLAY, sizeof(TaskMsgHeader) + 5 * 2);
    EXPECT_EQ(read(), "Short");
}

TEST_P(TopLineTexts, GiveTheirPlaceBackWhenTheyHaveHadTheirTime) {
    sendText(stTLDISPLAY, u"Anna");
    sendText(stTLSHORTTEXT, u"0:42", 1);
    sendText(stTLSHORTTEXT, u"Stays");
    const uint32_t start = tickGet();
    sendText(stTLPROGRESS, u"Saved", 1);
    send(TopLineValueMsg{.value = 7}, mtVOLUME, stTLHANDSETVOLUME);
    awaitTask();
    const auto elapsed = [&] { return static_cast<int>(tickGet() - start); };
    soon([] { return shownTexts() == "Anna  Stays\n"; });  // without a message that would wake the task
    EXPECT_EQ(shownTexts(), "Anna  Stays\n");
    EXPECT_GE(elapsed(), 3 * sysClkRateGet());
}

TEST_P(TopLineTexts, MakeWayForTheLineOfTheRemoteApplication) {
    remoteAppTopLine.answerWith([] {
        StatusLineRecord record;
        record.lineMode = LINE_REMOTE_80;
        record.fields[0].setText(u"Anna 201");
        record.fields[1].setText(u"14:05");
        return std::optional(record);
    });
    sendText(stTLEXTENSION, u"4711");
    send(TaskMsgHeader{}, mtTOPLINE, stTLREMOTEAPP);
    EXPECT_EQ(read(), "Anna 201  14:05");
    send(TaskMsgHeader{}, mtTOPLINE, stTLORDINARY);
    EXPECT_EQ(read(), "4711");
    remoteAppTopLine.answerWith(nullptr);
}

TEST_P(TopLineTexts, SoundThePushTonesAndWakeThePhone) {
    static std::atomic<int> tones{0};
    const int idleTimer = msgQCreate(4, sizeof(TaskMsgHeader), 0);
    setTaskMsgQId(TASK_IDLETIMER, idleTimer);
    soundPushTones.answerWith([](int count) { tones += count; });
    takeWakeFlag.answerWith([] { return true; });

    send(TopLineTextMsg{.text = u"Fire drill", .alerts = 2}, mtTOPLINE, stTLPUSH);
    sendText(stTLDISPLAY, u"Wake-up call");
    awaitTask();
    EXPECT_EQ(tones.exchange(0), 2);
    EXPECT_EQ(msgQNumMsgs(idleTimer), 1);

    soundPushTones.answerWith(nullptr);
    takeWakeFlag.answerWith(nullptr);
    setTaskMsgQId(TASK_IDLETIMER, 0);
    msgQDelete(idleTimer);
}

}  // namespace
