// Tests lists as users see them, on every display.
#include <atomic>

#include "core/text/widenedText.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/surface/textFit.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/support/ink.h"

namespace {

using testing::HasSubstr;
using testing::Not;

// Drives lists, messages and forms through their panels and checks the painted pixels, the texts
// drawn and how often a panel asks for its rows. Most tests show a ContactScreen, change its panel
// and compare pictures from look() or the counter called questions. Positions are taken from the
// layout of the model under test, so the same checks fit displays of different sizes. The view
// manager is shared by all tests; the base class empties it after each one.
class Screens : public ScreenTest {
protected:
    QImage row(const QImage& picture, int index) const { return part(picture, layout.listLine[index]); }
};
INSTANTIATE_TEST_SUITE_P(Displays, Screens,
                         testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5321, MODELTYPE5341));

TEST_P(Screens, ListMovesWithItsSelection) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    const int rows = contacts.panel.getScreenLineCount();
    const QImage top = look("list-top");
    // Showing and painting ask once for each visible row, and not at all for the lines below.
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
    const QImage page = look("list-page");
    // The first visible line was 1 and moves on by a page, but not past the end of the 12 lines.
    // With 5 rows it would be 6, with 8 rows 4 instead of 9.
    EXPECT_EQ(contacts.panel.getFirstVisibleLine(), std::min(1 + rows, 12 - rows));
    const CRect scrollBar = {layout.scrollBarLeft, layout.listArea.top, layout.scrollBarRight, layout.listArea.bottom};
    EXPECT_NE(part(page, scrollBar), part(top, scrollBar));
    contacts.panel.selectLine(0, true);
    EXPECT_EQ(look("list-top-again"), top);
}

TEST_P(Screens, OnlyAnInvalidLineIsAskedForAndPainted) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    // Uses up the changes made by showing the list, so that the next paint has only those of the
    // renamed line.
    display.paint();
    contacts.questions = 0;
    contacts.contacts[2].name = u"Renamed";
    contacts.panel.InvalidateLine(2, true);
    display.paint();
    EXPECT_EQ(contacts.questions, 1);
    for (const CRect& area : display.changes())
        EXPECT_TRUE(area == layout.listLine[2] || area.intersected(layout.listArea).isEmpty());
    EXPECT_THAT(shownTexts(), HasSubstr("Renamed"));

    contacts.panel.InvalidateLine(11, true);  // below the screen
    EXPECT_EQ(contacts.questions, 1);
}

TEST_P(Screens, SoftKeysFollowTheSelectedLine) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    // Gets the key at index 0 as the panel has it now, so it is called again after each selection.
    const auto firstKey = [&] {
        D_SOFTKEY key;
        contacts.panel.handleKey(0, nullptr, &key);
        return std::u16string(key.label);
    };
    EXPECT_EQ(firstKey(), u"Call");
    contacts.panel.selectLine(3, true);  // this contact has no number
    EXPECT_EQ(firstKey(), u"New");
    look("soft-keys");
    // Texts that stand side by side are separated by two spaces in shownTexts().
    EXPECT_THAT(shownTexts(), HasSubstr("New  Back"));
    contacts.panel.selectLine(2, true);
    EXPECT_EQ(firstKey(), u"Call");
}

// Changes that an application makes while its screen is hidden or painting is suspended are shown immediately
// afterwards.
TEST_P(Screens, HiddenAndSuspendedPanelsAskWhenTheyShow) {
    ContactScreen contacts(contactsInManyScripts());
    ContactScreen others({{u"Other", u"1"}}, 1);
    contacts.show();
    display.paint();
    const int questions = others.questions;
    // The line is added before its contact exists, which works because a hidden panel does not ask
    // for it yet.
    others.panel.appendLines(1, true);
    others.contacts.push_back({u"Added", u"2"});
    display.paint();
    EXPECT_TRUE(display.changes().empty());
    EXPECT_EQ(others.questions, questions);
    views.setCurrentScrollPanel(ContactScreen::SCREEN, 0, 1);
    // One question for the original line and one for the added line.
    EXPECT_EQ(others.questions, questions + 2);

    others.panel.suspendPaint();
    others.panel.deleteAllLines(true);
    others.panel.appendLines(1, true);
    // Neither call asks while painting is suspended, although both are told to paint. Resuming
    // then asks once, for the single line that is left.
    EXPECT_EQ(others.questions, questions + 2);
    others.panel.resumePaint(true);
    EXPECT_EQ(others.questions, questions + 3);
    EXPECT_EQ(views.getCurrentPanel(), &others.panel);
    EXPECT_EQ(views.selectPreviousPanel(), &contacts.panel);
}

TEST_P(Screens, MessageTakesThePlaceOfTheLines) {
    ContactScreen contacts(contactsInManyScripts());
    contacts.show();
    const QImage list = look("list");
    std::u16string text = u"You have a USB login and must remove your USB device to log out.\n";
    // Thai and Chinese have no spaces between words and Hebrew runs from right to left, so line
    // breaks and direction are mixed. Five repetitions make the message long enough to scroll.
    for (int i = 0; i < 5; ++i)
        text +=
            u"การประชุมเริ่มเวลาเก้าโมงเช้าในห้องประชุมใหญ่ชั้นสาม 会议将于上午九点在三楼大会议室开始请准时参加 הפגישה מתחילה "
            u"בשעה תשע. ";
    contacts.panel.setMessageText(text.c_str());
    const QImage message = look("message");
    EXPECT_THAT(shownTexts(), AllOf(HasSubstr("You have a USB login"), Not(HasSubstr("Anna"))));
    contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 2, true);
    EXPECT_NE(look("message-scrolled"), message);
    contacts.panel.setMessageMode(false);
    // Scrolling the message must leave the list's own position and selection as they were.
    EXPECT_EQ(look("list-again"), list);
}

TEST_P(Screens, RightToLeftParagraphsOfAMessageStandAtTheRight) {
    ContactScreen contacts({});
    contacts.show();
    CQTSurface::getInstance()->ResetFontSize();
    const int lineHeight = CQTSurface::getInstance()->GetTextHeight();
    const auto side = [&](const QImage& picture, int line) {
        const CRect& list = layout.listArea;
        const CRect left = CRect::ofSize(list.left, list.top + line * lineHeight + 1, list.width() / 2, lineHeight - 2);
        return std::string(hasInk(picture, left) ? "left" : "") +
               (hasInk(picture, left.movedBy(left.width(), 0)) ? "right" : "");
    };
    // The Latin word is on the second line of its paragraph, since the first has no space for it.
    std::u16string first = u"שלום";
    // Stops as soon as the Latin word no longer fits behind the Hebrew one. The message then has
    // four lines: the long Hebrew word, "Deskphone!", "Hello" and the short Hebrew word.
    while (TextWidth((first + u" Deskphone").c_str()) <= layout.listArea.width())
        first += u"ם";
    const std::u16string text = first + u" Deskphone!\nHello\nשלום";

    contacts.panel.setMessageText(text.c_str());
    EXPECT_EQ(side(display.paint(), 3), "left") << "in a language that runs left to right";

    setLanguageTexts(std::make_shared<LanguageTexts>(LanguageTexts{.rightToLeft = true}));
    contacts.panel.setMessageText(text.c_str());
    const QImage picture = look("message-right-to-left");
    // The language applies to the whole program, so it is put back as soon as the picture is
    // taken. The checks need only the picture.
    setLanguageTexts(nullptr);
    // "Deskphone!" is Latin but belongs to a Hebrew paragraph, so it follows that paragraph to the
    // right, while "Hello" is a paragraph of its own.
    EXPECT_EQ(side(picture, 1), "right");
    EXPECT_EQ(side(picture, 2), "left");
    EXPECT_EQ(side(picture, 3), "right");
}

TEST_P(Screens, CaptionsThatAreALittleTooWideShrink) {
    CQTSurface::getInstance()->ResetFontSize();
    const int room = layout.width - layout.lineMargins.left - layout.lineMargins.right;
    std::string caption = "Press Back to return to main menu";
    // Makes the caption too wide by at most one letter. If it is too wide from the start, it stays
    // as it is.
    while (TextWidth(widened(caption).c_str()) <= room)
        caption += "W";
    for (const int type : {PANEL_SCROLL, PANEL_SCROLL_ZPX}) {  // the second type has a prompt line
        SCOPED_TRACE(type);
        CPanel& panel = *views.getOrCreatePanel(TASK_OPTIONS, 0, type, type);
        views.setCurrentScrollPanel(TASK_OPTIONS, 0, type);
        views.showScreen(TASK_OPTIONS);
        panel.setTitle(widened(caption).c_str(), true);
        EXPECT_EQ(shownTexts(), caption + "\n");
        // With a short title in place, the caption found below can only come from the prompt.
        panel.setTitle(u"Options", true);
        panel.setPrompt(widened(caption).c_str(), ALIGN_LEFT, true);
        look("wide-prompt-" + std::to_string(type));
        EXPECT_THAT(shownTexts(), HasSubstr(caption));
    }
}

TEST_P(Screens, PhoneHalvesItsRowsWhereThereAreFew) {
    constexpr int TWO_COLUMNS = 3;
    struct Buttons : CInterfaceScrollPanel {
        std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
            StatusLineRecord record;
            // In each group of eight, the first four lines belong to the left column and the
            // others to the right.
            record.lineMode = line % 8 < 4 ? LINE_APPEARANCE_LEFT : LINE_APPEARANCE;
            record.stateIcon = WIDGET_ICON_ROW_IDLE;
            record.fields[0].value = ICON_NONE;
            record.fields[1].setText((u"Line " + std::u16string(1, u'a' + line)).c_str());
            return record;
        }
    } buttons;
    CScrollPanel* panel = views.getPanel(TASK_PHONE, 0, TWO_COLUMNS);
    panel->setScrollInterface(&buttons);
    panel->setTitle(u"Phone", false);
    panel->appendLines(24, false);
    views.setCurrentScrollPanel(TASK_PHONE, 0, TWO_COLUMNS);
    views.showScreen(TASK_PHONE);
    panel->selectAppLine(13, 8);
    look("half-rows");
    const bool halved = layout.kind == DisplayLayout::small || layout.kind == DisplayLayout::medium;
    EXPECT_THAT(shownTexts(), HasSubstr(halved ? "Line i  Line m\nLine j  Line n\n" : "Line i\nLine j\n"));
    EXPECT_EQ(panel->selectScreenLine(4, true), 12);
}

TEST_P(Screens, LineWithAnEditableFieldIsEdited) {
    struct Form : CInterfaceScrollPanel {
        std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
            StatusLineRecord record;
            record.lineMode = line == 0 ? LINE_EDIT_NAME : LINE_EDIT_NUMBER;
            record.fields[1].setText(line == 0 ? u"Name:" : u"Number:");
            // Field 1 holds the label and field 4 the text that getEditText() returns once the
            // line is selected.
            record.fields[4].setText(line == 0 ? u"Anna" : u"4711");
            constexpr int KEYS[] = {SOFTKEY_BACKSPACE, SOFTKEY_SAVE, SOFTKEY_CANCEL, SOFTKEY_CLEAR, SOFTKEY_SYMBOL};
            for (const int key : KEYS)
                record.softKeys[record.softKeyCount++].nType = key;
            return record;
        }
    } form;
    CScrollPanel* panel = views.getPanel(TASK_ADDRBK, 1, 1);
    panel->setScrollInterface(&form);
    panel->setTitle(u"Edit contact", false);
    panel->appendLines(2, false);
    views.setCurrentScrollPanel(TASK_ADDRBK, 1, 1);
    views.showScreen(TASK_ADDRBK);
    look("form-name");
    EXPECT_EQ(panel->getEditText(), u"Anna");
    panel->selectLine(1, true);
    look("form-number");
    EXPECT_EQ(panel->getEditText(), u"4711");
}

// Shows an agent's calls below a title with the work state and the information line, and a form of the remote
// application.
TEST_P(Screens, HaveLinesOfTheirOwnUnderTheTitle) {
    constexpr int AGENT_CALLS = 8;
    ContactScreen calls(contactsInManyScripts(), AGENT_CALLS, TASK_PHONE);
    StatusLineRecord information;
    information.lineMode = LINE_INFO;
    information.fields[0].setText(u"Sales queue");
    // The information line is a whole record with its own line mode, unlike the plain text of
    // setPrompt() below.
    calls.panel.setPromptLineData(information);
    calls.show();
    look("agent");
    EXPECT_THAT(shownTexts(), HasSubstr("All\nSales queue\nAnna"));

    // Created beforehand to fix its type; the ContactScreen then uses the same screen and panel id
    // and finds this panel.
    views.getOrCreatePanel(TASK_REMOTEAPP, 0, 2, PANEL_SCROLL_8LINES_ZPX);
    ContactScreen remote(contactsInManyScripts(), 2, TASK_REMOTEAPP);
    remote.panel.setPrompt(u"Choose a user");
    remote.panel.updateScrollBar(22, 30, 8);
    remote.show();
    look("remote");
    EXPECT_EQ(remote.panel.getScreenLineCount(), 8);
    EXPECT_THAT(shownTexts(), HasSubstr("All\nChoose a user\n"));
}

TEST_P(Screens, NothingWakesTheDisplayWhileNothingChanges) {
    ContactScreen contacts(contactsInManyScripts());
    views.createPermanentWidgets();
    contacts.show();
    // Finishes the work of showing the list before wake-ups are counted.
    display.paint();
    std::atomic<int> wakeUps{0};
    Scene::instance().setWakeUp([&] { ++wakeUps; });
    taskDelay(1s);
    EXPECT_EQ(wakeUps, 0);
    contacts.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
    // Several rows change, but the display is woken only once for them.
    EXPECT_EQ(wakeUps, 1);
}

}  // namespace
