#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <cstdlib>

#include "core/messages.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/topLineTask.h"
#include "platform/taskLib.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/support/displayPicture.h"

namespace {

// On every display. With DISPLAY_PICTURES=directory the pictures are kept there to be looked at.
class Screens : public testing::TestWithParam<int> {
protected:
    ~Screens() override { CViewManager::getInstance()->reset(); }

    QImage look(const std::string& name) {
        if (const char* directory = std::getenv("DISPLAY_PICTURES"))
            display.save(std::string(directory) + "/" + name + "-" + std::to_string(GetParam()) + ".png");
        return display.paint().copy();
    }
    static QImage part(const QImage& picture, const CRect& place) {
        return picture.copy(place.left, place.top, place.width(), place.height());
    }
    QImage row(const QImage& picture, int index) const { return part(picture, layout.listLine[index]); }

    DisplayPicture display{GetParam()};
    const DisplayLayout& layout = displayLayout(GetParam(), ScreenStyle::ordinary);
};
INSTANTIATE_TEST_SUITE_P(Displays, Screens,
                         testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5321, MODELTYPE5341));

TEST_P(Screens, ListMovesWithItsSelection) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    const int rows = contacts.panel.getScreenLineCount();
    const QImage top = look("list-top");
    EXPECT_EQ(contacts.questions, rows);

    contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
    const QImage second = look("list-second");
    EXPECT_NE(row(second, 0), row(top, 0));
    EXPECT_NE(row(second, 1), row(top, 1));
    EXPECT_EQ(row(second, 2), row(top, 2));

    contacts.panel.selectLine(rows, true);
    const QImage below = look("list-below");
    EXPECT_EQ(row(below, 0), row(top, 1));
    EXPECT_EQ(row(below, 1), row(top, 2));

    contacts.panel.pageDown(true);
    look("list-page");
    contacts.panel.selectLine(0, true);
    EXPECT_EQ(look("list-top-again"), top);
}

TEST_P(Screens, OnlyAnInvalidLineIsAskedForAndPainted) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    display.paint();
    contacts.questions = 0;
    contacts.contacts[2].name = u"Renamed";
    contacts.panel.InvalidateLine(2, true);
    display.paint();
    EXPECT_EQ(contacts.questions, 1);
    for (const CRect& area : display.changes())
        EXPECT_TRUE(area == layout.listLine[2] || area.right == layout.scrollBarRight);

    contacts.panel.InvalidateLine(11, true);  // beyond the screen
    EXPECT_EQ(contacts.questions, 1);
}

TEST_P(Screens, SoftKeysFollowTheSelectedLine) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    const auto firstKey = [&] {
        D_SOFTKEY key;
        contacts.panel.handleKey(0, nullptr, &key);
        return std::u16string(key.label);
    };
    EXPECT_EQ(firstKey(), u"Call");
    contacts.panel.selectLine(3, true);  // has no number
    EXPECT_EQ(firstKey(), u"New");
    look("soft-keys");
    contacts.panel.selectLine(2, true);
    EXPECT_EQ(firstKey(), u"Call");
}

// What an application does while its screen is away, or paint is suspended, shows at once afterwards.
TEST_P(Screens, HiddenAndSuspendedPanelsAskWhenTheyShow) {
    ContactScreen contacts(contactsInManyScripts());
    ContactScreen others({{u"Other", u"1"}}, 1);
    contacts.show();
    display.paint();
    const int questions = others.questions;
    others.panel.appendLines(1, true);
    others.contacts.push_back({u"Added", u"2"});
    display.paint();
    EXPECT_TRUE(display.changes().empty());
    EXPECT_EQ(others.questions, questions);
    CViewManager::getInstance()->setCurrentScrollPanel(ContactScreen::SCREEN, 0, 1);
    EXPECT_EQ(others.questions, questions + 2);

    others.panel.suspendPaint();
    others.panel.deleteAllLines(true);
    others.panel.appendLines(1, true);
    EXPECT_EQ(others.questions, questions + 2);
    others.panel.resumePaint(true);
    EXPECT_EQ(others.questions, questions + 3);
    EXPECT_EQ(CViewManager::getInstance()->getCurrentPanel(), &others.panel);
    EXPECT_EQ(CViewManager::getInstance()->selectPreviousPanel(), &contacts.panel);
}

TEST_P(Screens, MessageTakesThePlaceOfTheLines) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    const QImage list = look("list");
    std::u16string text = u"You have a USB login and must remove your USB device to log out.\n";
    for (int i = 0; i < 5; ++i)
        text +=
            u"การประชุมเริ่มเวลาเก้าโมงเช้าในห้องประชุมใหญ่ชั้นสาม 会议将于上午九点在三楼大会议室开始请准时参加 הפגישה מתחילה "
            u"בשעה תשע. ";
    contacts.panel.setMessageText(text.c_str());
    const QImage message = look("message");
    EXPECT_NE(row(message, 0), row(list, 0));
    contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 2, true);
    EXPECT_NE(look("message-scrolled"), message);
    contacts.panel.setMessageMode(false);
    EXPECT_EQ(look("list-again"), list);
}

TEST_P(Screens, PhoneHalvesItsRowsWhereThereAreFew) {
    constexpr int TWO_COLUMNS = 3;
    struct Buttons : CInterfaceScrollPanel {
        const StatusLineRecord* cbLineUpdate(int, int, int line) override {
            constexpr int BUTTON_LEFT = 47, BUTTON_RIGHT = 45, IDLE = 8;
            InitLineTemplate(&record);
            record.lineMode = line % 8 < 4 ? BUTTON_LEFT : BUTTON_RIGHT;
            record.stateIcon = IDLE;
            record.fields[0].value = -1;
            record.fields[1].setText((u"Line " + std::u16string(1, u'a' + line)).c_str());
            return &record;
        }
        StatusLineRecord record;
    } buttons;
    CScrollPanel* panel = CViewManager::getInstance()->getPanel(TASK_PHONE, 0, TWO_COLUMNS);
    panel->setScrollInterface(&buttons);
    panel->setTitle(u"Phone", false);
    panel->appendLines(24, false);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_PHONE, 0, TWO_COLUMNS);
    CViewManager::getInstance()->showScreen(TASK_PHONE);
    panel->selectAppLine(13, 8);
    look("half-rows");
    EXPECT_EQ(panel->getScreenLineCount(), layout.kind >= DisplayLayout::large ? 6 : 8);
    EXPECT_EQ(panel->getFirstVisibleLine(), 8);
}

TEST_P(Screens, LineWithAnEditableFieldIsEdited) {
    struct Form : CInterfaceScrollPanel {
        const StatusLineRecord* cbLineUpdate(int, int, int line) override {
            constexpr int NAME = 68, NUMBER = 72;
            InitLineTemplate(&record);
            record.lineMode = line == 0 ? NAME : NUMBER;
            record.fields[1].setText(line == 0 ? u"Name:" : u"Number:");
            record.fields[4].setText(line == 0 ? u"Anna" : u"4711");
            constexpr int KEYS[] = {SOFTKEY_BACKSPACE, SOFTKEY_SAVE, SOFTKEY_CANCEL, SOFTKEY_CLEAR, SOFTKEY_SYMBOL};
            for (const int key : KEYS)
                record.softKeys[record.softKeyCount++].nType = key;
            return &record;
        }
        StatusLineRecord record;
    } form;
    CScrollPanel* panel = CViewManager::getInstance()->getPanel(TASK_ADDRBK, 1, 1);
    panel->setScrollInterface(&form);
    panel->setTitle(u"Edit contact", false);
    panel->appendLines(2, false);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_ADDRBK, 1, 1);
    CViewManager::getInstance()->showScreen(TASK_ADDRBK);
    look("form-name");
    EXPECT_EQ(panel->getEditText(), u"Anna");
    panel->selectLine(1, true);
    look("form-number");
    EXPECT_EQ(panel->getEditText(), u"4711");
}

TEST_P(Screens, NothingWakesTheDisplayWhileNothingChanges) {
    ContactScreen contacts(contactsInManyScripts());
    CViewManager::getInstance()->createStandingWidgets();
    contacts.show();
    display.paint();
    std::atomic<int> wakeUps{0};
    Scene::instance().setWakeUp([&] { ++wakeUps; });
    taskDelay(sysClkRateGet());
    EXPECT_EQ(wakeUps, 0);
    contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
    EXPECT_EQ(wakeUps, 1);
}

// --- The top line, fed through the queue of its task ---

class TopLine : public Screens {
protected:
    void SetUp() override {
        queue = msgQCreate(70, sizeof(TopLineTextMsg), 0);
        answers = msgQCreate(4, sizeof(TaskMsgHeader), 0);
        setTaskMsgQId(TASK_TOPLINE, queue);
        task = taskSpawn("tTopLine", 201, 0, 0, topLineTask);
        send(TaskMsgHeader{}, mtSYSINIT, 0);
    }
    void TearDown() override {
        send(TaskMsgHeader{}, mtSHUTDOWN, 0);
        EXPECT_EQ(taskJoin(task, 10 * sysClkRateGet()), 0);
        setTaskMsgQId(TASK_TOPLINE, 0);
        msgQDelete(queue);
        msgQDelete(answers);
    }

    template <typename Message>
    void send(Message message, int type, int subType) {
        msgInitHeader(&message, type, subType, type == mtGREETING ? answers : 0);
        ASSERT_EQ(msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL), 0);
    }
    void sendText(int subType, const std::u16string& text, int seconds = 0) {
        TopLineTextMsg message;
        message.seconds = seconds;
        text.copy(message.text, TopLineTextMsg::TEXT_UNITS);
        send(message, mtTOPLINE, subType);
    }
    QImage lookAtLine(const std::string& name) {
        TaskMsgHeader answer;
        send(TaskMsgHeader{}, mtGREETING, 0);
        EXPECT_GT(msgQReceive(answers, &answer, sizeof answer, 10 * sysClkRateGet()), 0);
        return part(look(name), layout.topLine);
    }

    int queue = 0;
    int answers = 0;
    int task = 0;
};
INSTANTIATE_TEST_SUITE_P(Displays, TopLine, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

TEST_P(TopLine, ShowsWhatOtherTasksSend) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    TopLineDateMsg date;
    std::u16string(u"4:35pm 12/26/26").copy(date.text, 15);
    send(date, mtDATETIME, 0);
    sendText(stTLEXTENSION, u"4711");
    const QImage idle = lookAtLine("top-idle");

    sendText(stTLDISPLAY, u"Anna Schröder 4712");
    send(TopLineValueMsg{.value = 1}, mtTOPLINE, stTLMUTE);
    send(TopLineValueMsg{.value = 1, .count = 12}, mtTOPLINE, stTLMISSEDCALLS);
    send(TopLineValueMsg{.value = 1}, mtTOPLINE, stTLQUALITY);
    CViewManager::getInstance()->getTopLine()->setIcon(27, true);
    EXPECT_NE(lookAtLine("top-call"), idle);
    send(TopLineValueMsg{.value = 7}, mtVOLUME, stTLHANDSETVOLUME);
    lookAtLine("top-volume");
}

TEST_P(TopLine, GivesThePlaceBackWhenATextHasHadItsTime) {
    sendText(stTLEXTENSION, u"4711");
    const QImage idle = lookAtLine("top-before");
    sendText(stTLPROGRESS, u"Backup successful.", 1);
    EXPECT_NE(lookAtLine("top-progress"), idle);
    taskDelay(3 * sysClkRateGet() / 2);
    EXPECT_EQ(lookAtLine("top-after"), idle);
}

}  // namespace
