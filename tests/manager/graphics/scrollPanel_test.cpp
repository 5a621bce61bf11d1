// Tests what applications rely on when they fill a list or a form.
#include <functional>

#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/application.h"
#include "manager/graphics/display/contactSearchMode.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/zpxPanel.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/screenTest.h"

namespace {

using testing::HasSubstr;
using testing::Not;

// A list whose lines are "line 0" and so on. A test can add to them with `fill`.
class Screen : public CInterfaceScrollPanel {
public:
    // Takes a panel that the view manager already has, so the numbers must name a valid one: the
    // pointer is used unchecked. The arguments run from panel to screen, the reverse of getPanel,
    // so `Screen(1, 5, 1)` is panel 5 of view 1 with one line. The interface is set before lines
    // are appended, so that the panel has someone to ask about them.
    Screen(int lines, int panelId = 0, int view = 0, int screenId = TASK_OPTIONS)
        : panel(*CViewManager::getInstance()->getPanel(screenId, view, panelId)) {
        panel.setScrollInterface(this);
        panel.appendDefaultLines(lines, true);
    }
    // Makes this the current panel of its screen but does not bring that screen to the front,
    // which takes `show`.
    CPanel* makeCurrent() {
        return CViewManager::getInstance()->setCurrentScrollPanel(panel.getScreenId(), panel.getViewIndex(),
                                                                  panel.getPanelId());
    }
    void show() {
        makeCurrent();
        CViewManager::getInstance()->showScreen(panel.getScreenId());
    }

    // Answers the list's request for a line and counts it. The caller must not hold the display
    // lock, because an answer may itself call the panel. `fill` runs last and can therefore
    // replace the default text in field 0 as well as add to the record.
    std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
        EXPECT_FALSE(DisplayLock::heldByCaller());
        ++questions;
        StatusLineRecord record;
        record.fields[0].setText(QString("line %1").arg(line).toStdU16String().c_str());
        if (fill)
            fill(record, line);
        return record;
    }

    CScrollPanel& panel;
    // Called anew for each request, so a test can change it, or the variables it refers to, while
    // the list is shown.
    std::function<void(StatusLineRecord&, int line)> fill;
    int questions = 0;
};

// `copy` takes at most LABEL_LENGTH characters and writes no terminator. A shorter label ends
// properly only because the rest of the key was initialised before.
D_SOFTKEY textKey(const std::u16string& label) {
    D_SOFTKEY key = {.nType = SOFTKEY_TEXT};
    label.copy(key.label, D_SOFTKEY::LABEL_LENGTH);
    return key;
}

using Lists = ScreenTest;
INSTANTIATE_TEST_SUITE_P(Display, Lists, ONE_DISPLAY);

// Runs every kind of change twice, with records that may change and with records that are fixed,
// and counts the requests that follow.
TEST_P(Lists, AskAgainForWhatMayHaveChanged) {
    struct Case {
        const char* what;
        std::function<void(CScrollPanel&)> change;
        int changing, fixed;  // how often the list requests lines, if its records may change and if not
    };
    // With three lines, appending one costs four requests if records may change, but only one, for
    // the new line, if they are fixed. Invalidating asks in both cases, whereas a new layout or
    // the end of the screen saver asks for nothing.
    const Case cases[] = {
        {"repaint", [](CScrollPanel& panel) { panel.repaint(); }, 3, 0},
        {"same number of lines", [](CScrollPanel& panel) { panel.setNumOfLines(3, 0, true); }, 3, 0},
        {"one more line", [](CScrollPanel& panel) { panel.appendLines(1, true); }, 4, 1},
        {"one line", [](CScrollPanel& panel) { panel.InvalidateLine(1, true); }, 1, 1},
        {"all lines", [](CScrollPanel& panel) { panel.invalidateScreen(); }, 3, 3},
        {"relayout", [](CScrollPanel& panel) { panel.relayout(); }, 0, 0},
        {"screen saver", [&](CScrollPanel&) { views.showScreenSaver(true), views.showScreenSaver(false); }, 0, 0},
    };
    for (const Case& step : cases)
        for (const bool refresh : {true, false}) {
            Screen screen(3);
            screen.fill = [&](StatusLineRecord& record, int) { record.refresh = refresh; };
            screen.show();
            // Showing the list has already caused requests. They are dropped so that only those of
            // the change count.
            screen.questions = 0;
            step.change(screen.panel);
            EXPECT_EQ(screen.questions, refresh ? step.changing : step.fixed) << step.what;
            // Every round appends three lines to a panel with the same numbers, so the views are
            // reset in between.
            views.reset();
        }
}

TEST_P(Lists, LetTheirScreenChangeThePanelWhileItIsAsked) {
    Screen screen(3);
    screen.fill = [&](StatusLineRecord&, int) {
        const D_SOFTKEY key = textKey(screen.panel.getSelectedLine() == 0 ? u"First" : u"Other");
        screen.panel.setSoftKeys(&key, 1, false);
    };
    screen.show();
    const QImage first = part(display.paint(), layout.softKeyBar);
    screen.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
    EXPECT_NE(part(display.paint(), layout.softKeyBar), first);

    // A repaint demanded while the list is asking must not start another round of requests: three
    // lines still mean three questions, neither more nor an endless recursion.
    screen.fill = [&](StatusLineRecord&, int) { screen.panel.repaint(); };
    screen.questions = 0;
    screen.panel.invalidateScreen();
    EXPECT_EQ(screen.questions, 3);
}

TEST_P(Lists, ShowTheirOwnSoftKeysBehindALineThatIsEdited) {
    enum { WITH_KEYS, EDITED };
    Screen screen(3);
    screen.fill = [](StatusLineRecord& record, int line) {
        if (line == EDITED)
            record.lineMode = LINE_ENTRY;
        if (line != WITH_KEYS)
            return;
        record.softKeys[0] = textKey(u"Of line");
        record.softKeyCount = 1;
    };
    const D_SOFTKEY own = textKey(u"Own");
    screen.panel.setSoftKeys(&own, 1, false);
    screen.show();
    EXPECT_THAT(shownTexts(), HasSubstr("Of line"));
    screen.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
    EXPECT_THAT(shownTexts(), Not(HasSubstr("Own")));
    screen.panel.scroll(CScrollPanel::SCROLL_DOWN, 1, true);
    EXPECT_THAT(shownTexts(), testing::AllOf(HasSubstr("Own"), Not(HasSubstr("Of line"))));
}

// The panel is first requested with 1500 lines and then receives 2528, the last of which has index
// 2527. Selecting that one shows that the lines beyond the first number are kept and can be
// reached.
TEST_P(Lists, GrowBeyondTheirCapacity) {
    views.getPanelWithLines(TASK_OPTIONS, 0, 0, 1500);
    Screen screen(2528);
    screen.show();
    screen.panel.selectLine(2527, true);
    EXPECT_THAT(shownTexts(), HasSubstr("line 2527"));
}

TEST_P(Lists, KeepTheTypeAndTheFlagsOfALine) {
    Screen screen(0);
    screen.fill = [](StatusLineRecord& record, int line) {
        record.fields[1].setText(u"value");
        record.hasAppFlags = line == 1;
        record.appFlags = 7;
    };
    screen.panel.appendLinesOfType(1, LINE_LABEL_VALUE, false);
    screen.panel.appendDefaultLines(1, false);
    screen.show();
    EXPECT_EQ(shownTexts(), "line 0  value\nline 1\n");
    EXPECT_EQ(screen.panel.getAppFlags(0), 0);
    EXPECT_EQ(screen.panel.getAppFlags(1), 7);
}

TEST_P(Lists, ShowWhatTheSelectedLineBringsAndThenTheirOwnAgain) {
    Screen screen(4);
    screen.fill = [](StatusLineRecord& record, int line) {
        record.refresh = false;
        record.softKeys[0] = textKey(u"Line's");
        record.softKeyCount = line == 1 ? 1 : line == 3 ? 99 : 0;
        std::u16string(line == 1 ? u"Ringing" : u"").copy(record.subTitle, LineField::LENGTH);
        std::u16string(line == 2 ? u"Press OK" : u"").copy(record.prompt, LineField::LENGTH);
    };
    const D_SOFTKEY own = textKey(u"Own");
    screen.panel.setTitle(u"Title");
    screen.panel.setSubTitle(u"Sub");
    screen.panel.setSoftKeys(&own, 1);
    screen.show();
    // Selects a line and returns the first and the last line of the shown texts, which are the
    // title or prompt and the soft keys.
    const auto around = [&](int line) {
        screen.panel.selectLine(line, true);
        const QStringList lines = QString::fromStdString(shownTexts()).trimmed().split('\n');
        return (lines.front() + " / " + lines.back()).toStdString();
    };
    EXPECT_EQ(around(1), "Title  Ringing / Line's");
    screen.panel.setSoftKeys(&own, 1);
    EXPECT_EQ(around(1), "Title  Ringing / Line's");
    EXPECT_EQ(around(2), "Press OK / Own");
    EXPECT_EQ(around(3), "Title  Sub / Own");
}

// --- Forms ---

class Forms : public ScreenTest {
protected:
    // The record is built from `text` and `maySave` at each request, so a test changes what the
    // application would answer by assigning to them. Both are declared before `form` and thus
    // exist before it is filled.
    Forms() {
        form.fill = [this](StatusLineRecord& record, int) {
            record.lineMode = LINE_EDIT_LABEL;
            record.fields[1].setText(text.c_str());
            record.softKeys[record.softKeyCount++] = {.nType = SOFTKEY_SAVE, .bHighlighted = maySave};
        };
        form.show();
    }
    // Enters the first letter of key 2 and commits it, which turns "Ann" into "Anna". Without the
    // commit the letter would still be open, and another press of the key would replace it.
    void type() {
        form.panel.handleEditKey(KEY_NUM_0 + 2);
        form.panel.charCommit();
    }

    std::u16string text = u"Ann";
    bool maySave = false;
    Screen form{2, 1};
};
INSTANTIATE_TEST_SUITE_P(Display, Forms, ONE_DISPLAY);

// Until something is typed, a repaint takes over the new text of the record. After that even
// invalidateScreen leaves "Eva" alone although the record says "Late". Only when editing is
// switched off does the record win again.
TEST_P(Forms, FollowTheRecordUntilTheUserTypes) {
    text = u"Ev";
    form.panel.repaint();
    EXPECT_EQ(form.panel.getEditText(), u"Ev");
    type();
    text = u"Late";
    form.panel.invalidateScreen();
    EXPECT_EQ(form.panel.getEditText(), u"Eva");
    EXPECT_THAT(shownTexts(), HasSubstr("line 0  [  Eva  ]\n"));
    form.panel.setEditMode(CPanel::EDIT_OFF);
    EXPECT_THAT(shownTexts(), HasSubstr("line 0  [  Late  ]\n"));
}

// Goes through three interruptions. A different screen in front keeps the typed text, but another
// panel of the same screen discards it, and so does filling the form again.
TEST_P(Forms, KeepWhatWasTypedOnlyWhileAnotherScreenCoversThem) {
    type();
    Screen other(1, 0, 0, TASK_PHONE);
    other.show();
    form.show();
    EXPECT_EQ(form.panel.getEditText(), u"Anna");

    Screen menu(1);
    menu.makeCurrent();
    form.makeCurrent();
    EXPECT_EQ(form.panel.getEditText(), u"Ann");

    type();
    // Painting is suspended while the lines are replaced, so the form goes directly from the old
    // lines to the new ones. The typed letter must be gone even though the number of lines is the
    // same.
    form.panel.suspendPaint();
    form.panel.deleteAllLines(true);
    form.panel.appendDefaultLines(2, true);
    form.panel.resumePaint(true);
    EXPECT_EQ(form.panel.getEditText(), u"Ann");
}

TEST_P(Forms, OfferToSaveWhenTheLineSaysSo) {
    EXPECT_EQ(form.panel.handleKey(0), SOFTKEY_NONE);
    maySave = true;
    form.panel.selectLine(1, true);
    EXPECT_EQ(form.panel.handleKey(0), SOFTKEY_SAVE);
}

// Nothing commits the letter here: the form has to do it by itself after a while and report it to
// the queue. The wait of 30 seconds is only an upper limit. The cursor then stands at 4, behind
// "Ann" and the new letter.
TEST_P(Forms, TellTheSearchOfACharacterThatStands) {
    views.createPermanentWidgets();
    const int queue = msgQCreate(1);
    contactSearchMode.characterQueue = queue;
    contactSearchMode.isOn = contactSearchMode.hasMatch = true;
    form.panel.handleEditKey(KEY_NUM_0 + 2);
    EXPECT_TRUE(TaskMessage::receive(queue, 30s).value().is(CHARACTER_COMMITTED));
    EXPECT_EQ(form.panel.getCursor(), 4);
    // The search mode is global, so it is switched off before its queue is deleted. Otherwise a
    // later message could go to a queue that no longer exists.
    contactSearchMode.isOn = contactSearchMode.hasMatch = false;
    msgQDelete(queue);
}

// The panel is created with its special type first, so that `Screen` finds that one under the same
// numbers. Once there is no room, pressing key 4 again is still allowed, since it turns "g" into
// "h" without making the text longer. Key 7 would add a letter and is refused.
TEST_P(Forms, OfTheRemoteApplicationTakeNoMoreThanItAllows) {
    views.getOrCreatePanel(TASK_REMOTEAPP, 1, 0, PANEL_SCROLL_ZPX);
    Screen remote(1, 0, 1, TASK_REMOTEAPP);
    remote.fill = [](StatusLineRecord& record, int) { record.lineMode = LINE_REMOTE_EDIT_TEXT; };
    remote.show();
    remote.panel.handleEditKey(KEY_NUM_0 + 4);
    hasRoomInLabel.bind([] { return false; });
    EXPECT_EQ(remote.panel.handleEditKey(KEY_NUM_0 + 4), CPanel::EDIT_DONE);  // replaces the character
    EXPECT_EQ(remote.panel.handleEditKey(KEY_NUM_0 + 7), CPanel::EDIT_NO_ROOM);
    // After the commit, the same key 4 no longer replaces "h" but would add a letter, so it is
    // refused now. The right key is refused as well.
    remote.panel.charCommit();
    for (const int key : {KEY_NUM_0 + 4, int{KEY_NavRight}})
        EXPECT_EQ(remote.panel.handleEditKey(key), CPanel::EDIT_NO_ROOM);
    // The binding is global and would otherwise refuse letters in later tests.
    hasRoomInLabel.bind(nullptr);
    EXPECT_EQ(remote.panel.getEditText(), u"h");
}

// --- The view manager ---

using Views = ScreenTest;
INSTANTIATE_TEST_SUITE_P(Display, Views, ONE_DISPLAY);

// Each tuple has one number just outside its range. The valid call below marks the upper ends:
// screen 37, view 21 and panel 43 exist, while 38, 22 and 44 do not.
TEST_P(Views, RefuseNumbersThatNameNoPanel) {
    for (const auto& [screen, view, panel] :
         {std::tuple(0, 0, 0), {38, 0, 0}, {9, -1, 0}, {9, 22, 0}, {9, 0, -1}, {9, 0, 44}}) {
        EXPECT_EQ(views.getPanel(screen, view, panel), nullptr);
        EXPECT_EQ(views.setCurrentScrollPanel(screen, view, panel), nullptr);
    }
    EXPECT_NE(views.getPanel(37, 21, 43), nullptr);

    Screen front(1);
    front.show();
    // A screen without a current panel cannot be shown, even if getPanel finds panels in it. The
    // panel in front has to stay.
    EXPECT_EQ(views.showScreen(37), nullptr);  // this screen has no current panel
    EXPECT_EQ(views.getCurrentPanel(), &front.panel);
}

// View 1 holds panels 5 and 8, so going back from 5 wraps round to 8, and going on from 8 wraps
// round to 5. Panel 6 belongs to view 0 and is passed over. After a change to view 0, view 1 still
// remembers panel 5, while view 2 has nothing to remember.
TEST_P(Views, GoRoundThePanelsOfAViewAndRememberThatOfEach) {
    Screen low(1, 5, 1), high(1, 8, 1), otherView(1, 6, 0);
    low.show();
    EXPECT_EQ(views.selectPreviousPanel(), &high.panel);
    // Appending the line when the list was built caused no request. The one question came when the
    // panel was shown.
    EXPECT_EQ(high.questions, 1);
    EXPECT_EQ(views.selectNextPanel(), &low.panel);
    otherView.makeCurrent();
    EXPECT_EQ(views.getViewPanel(1), &low.panel);
    EXPECT_EQ(views.getViewPanel(2), nullptr);
}

TEST_P(Views, ShowAPanelChosenUnderTheWindowSemaphoreWithItsLines) {
    Screen menu(0), list(1, 1);
    menu.show();
    {
        WindowLock lock;
        EXPECT_EQ(list.makeCurrent(), &list.panel);
    }
    EXPECT_THAT(shownTexts(), HasSubstr("line 0"));
}

// The same rule for a list that is already in front: a line appended under the lock has to appear
// once the lock is released.
TEST_P(Views, ShowWhatAListHasChangedUnderTheWindowSemaphore) {
    Screen list(1);
    list.show();
    {
        WindowLock lock;
        list.panel.appendLines(1, true);
    }
    EXPECT_THAT(shownTexts(), HasSubstr("line 1"));
}

// While the web application owns the keys, a phone screen that is shown later must not come in
// front of its page. The owner is global and is set back at the end.
TEST_P(Views, KeepAnApplicationThatComesLateBehindTheOwnerOfTheKeys) {
    Screen page(1, 0, 0, TASK_WBMONITOR), phone(2, 0, 0, TASK_PHONE);
    displayState.focusApplication = UIAPP_WEB;
    page.show();
    phone.show();
    EXPECT_EQ(views.getCurrentPanel(), &page.panel);
    displayState.focusApplication = UIAPP_UIMANAGER;
}

// The timer belongs to all titles and not to the panel that was current when it started. For the
// same reason the first panel must not show an old time when it returns after the timer was
// stopped behind its back.
TEST_P(Views, ShowTheTimerInEveryTitleUntilItStops) {
    Screen first(1), second(1, 1);
    first.show();
    views.showTitleTimer(u"0:01");
    EXPECT_THAT(shownTexts(), HasSubstr("0:01"));
    second.makeCurrent();
    EXPECT_THAT(shownTexts(), HasSubstr("0:01"));
    views.showTitleTimer(nullptr);
    EXPECT_THAT(shownTexts(), Not(HasSubstr("0:01")));
    first.makeCurrent();
    EXPECT_THAT(shownTexts(), Not(HasSubstr("0:01")));
}

// Fifty digits are far too wide for the line, so the shown text has to end in an ellipsis instead
// of just stopping at the edge.
TEST_P(Views, MarkATextThatIsCut) {
    Screen list(1);
    list.fill = [](StatusLineRecord& record, int) { record.fields[0].setText(std::u16string(50, u'8').c_str()); };
    list.show();
    EXPECT_THAT(shownTexts(), HasSubstr("8…"));
}

TEST_P(Views, CoverEverythingWithTheScreenSaverOrTheTestPattern) {
    Screen first(1), second(2, 1);
    first.show();
    views.showScreenSaver(true);
    second.makeCurrent();
    EXPECT_THAT(shownTexts(), Not(HasSubstr("line")));
    views.showScreenSaver(false);
    EXPECT_THAT(shownTexts(), HasSubstr("line 1"));

    // The copy keeps the pixels of the list apart from the pictures painted after it.
    const QImage list = display.paint().copy();
    views.showLcdTest(true);
    EXPECT_NE(display.paint(), list);
    views.showLcdTest(false);
    EXPECT_EQ(display.paint(), list);
}

// Draws a stored picture from its bytes. An empty blob and a width that does not match the picture
// both return 0, and only the true measures return 1.
TEST_P(Views, HandOutTheStoredPictures) {
    const StoredPicture row = views.getListLineBackground(true);
    for (const StoredPicture& picture : {row, views.getLogoSize(), views.getCheckboxImages(layout.kind)})
        EXPECT_GT(picture.width * picture.height, 0);

    const auto draw = [&](int width, int size) {
        return DrawImageBlob(row.bytes.data(), 0, 0, width, row.height, 0, size, 3);
    };
    const int size = static_cast<int>(row.bytes.size());
    EXPECT_EQ(draw(row.width, 0), 0);
    EXPECT_EQ(draw(row.width - 1, size), 0);
    ASSERT_EQ(draw(row.width, size), 1);
    // Compares one pixel of the buffer with the same pixel of the picture decoded directly, which
    // shows that the blob was really drawn.
    EXPECT_EQ(views.getImageBuffer(3, 0, 0, false)->pixelColor(9, 9),
              QImage::fromData(row.bytes.data(), size).pixelColor(9, 9));
}

}  // namespace
