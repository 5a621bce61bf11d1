/*
 * Drives a panel as the keys would and checks the title, the text being edited, the cursor and the
 * answers. Letters come from repeated taps, so a tapped character stays open until time, another
 * key or another action settles it, and many tests are about that state. Text tests begin with an
 * edit mode, send keys and read the text back. The input method, the call centre status and the
 * line of candidates are shared beyond one panel, so the fixtures restore the first two and a test
 * watches the third.
 */
#include "manager/graphics/panel/panel.h"

#include <gtest/gtest.h>

#include <functional>
#include <random>
#include <string_view>

#include "core/keys/keyCodes.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/widget/cursorTask.h"
#include "tests/manager/graphics/temporarySettings.h"
#include "tests/support/displayPicture.h"

namespace {

// Gives the tests short ways to read the title line and to type, and starts the panel as soon as
// it is made.
struct OpenPanel : CPanel {
    explicit OpenPanel(int model) : CPanel(0, 0, displayLayout(model, ScreenStyle::ordinary)) { start(); }
    std::u16string title() const { return m_pTitleLine->getFieldString(0); }
    // The title line itself says which field holds the subtitle.
    std::u16string subTitle() const { return m_pTitleLine->getFieldString(m_pTitleLine->subTitleField()); }
    void type(std::string_view keys) {
        // Digits are turned into key codes by their distance from '0', so '7' becomes KEY_NUM_0 +
        // 7. Apart from the star, the text may contain digits alone.
        for (const char key : keys)
            handleEditKey(key == '*' ? KEY_Star : KEY_NUM_0 + key - '0');
    }
};

class Panel : public testing::Test {
protected:
    // The status is global and would otherwise change the title line in the tests that follow.
    ~Panel() override { displayState.callCentreStatus = 0; }
    DisplayPicture display{MODELTYPE5311};
    WidgetPointer<OpenPanel> panel = makeWidget<OpenPanel>(MODELTYPE5311);
};

TEST_F(Panel, ATitleComesBackAfterThePrompt) {
    panel->setTitle(u"Contacts");
    panel->setPrompt(u"Press Select to call");
    EXPECT_EQ(panel->title(), u"Press Select to call");
    // A blank prompt ends the prompt just as nullptr does.
    panel->setPrompt(u" ");
    EXPECT_EQ(panel->title(), u"Contacts");

    panel->setPrompt(u"Deleted");
    // The title is removed while the prompt covers it, so afterwards there is none to bring back,
    // not even "Contacts".
    panel->setTitle(nullptr);
    panel->setPrompt(nullptr);
    EXPECT_EQ(panel->title(), u"");
}

// The prompt hides the subtitle as well. A title set meanwhile is kept back and appears when the
// prompt ends, together with the old subtitle.
TEST_F(Panel, AnAgentsSubTitleComesBackToo) {
    displayState.callCentreStatus = 1;
    panel->setTitle(u"Phone");
    panel->setSubTitle(u"Agent 7001");
    panel->setPrompt(u"Call waiting");
    panel->setTitle(u"Calls");  // shown after the prompt
    EXPECT_EQ(panel->title(), u"Call waiting");
    EXPECT_EQ(panel->subTitle(), u"");
    panel->setPrompt(nullptr);
    EXPECT_EQ(panel->title(), u"Calls");
    EXPECT_EQ(panel->subTitle(), u"Agent 7001");
}

class TextEntry : public Panel {
protected:
    // Runs before the temporary settings are destroyed, so the method is put back while they are
    // still in place.
    ~TextEntry() override { chooseInputMethod(0); }

    static void chooseInputMethod(int method) { ASSERT_TRUE(setSetting<eDATA_NVLANGINPUTMETHOD>(method)); }
    void begin(int type) {
        // Switching editing off first discards the text of the previous case, so each one starts
        // empty.
        panel->setEditMode(CPanel::EDIT_OFF);
        panel->setEditMode(type, 1, CAppLine::LIST_ROW, CSoftkeyPanel::EDIT_SET_SAVE);
    }

    TemporarySettings settings;
};

// Key 2 offers A, B, C and 2, so the fifth tap is back at A. Another key settles the open
// character: "2233" gives "be". After a space the next letter is a capital again, and digits alone
// means that the star is dropped.
TEST_F(TextEntry, TapsGoThroughTheCharactersOfAKey) {
    const struct {
        int type;
        const char* keys;
        std::u16string_view text;
    } cases[] = {
        {CPanel::EDIT_UPPER, "22", u"B"},         {CPanel::EDIT_UPPER, "22222", u"A"},  // wraps around
        {CPanel::EDIT_LOWER, "2233", u"be"},      {CPanel::EDIT_CAPITALISED, "230230", u"Ad Ad "},
        {CPanel::EDIT_DIGITS, "2233*", u"2233*"}, {CPanel::EDIT_DIGITS_ONLY, "22*3", u"223"},
        {CPanel::EDIT_ASCII, "2222", u"A"},       {CPanel::EDIT_FIXED_DIGITS, "22", u"22"},
    };
    for (const auto& expected : cases) {
        begin(expected.type);
        panel->type(expected.keys);
        EXPECT_EQ(panel->getEditText(), expected.text) << expected.keys;
    }
}

// The fifth tap on key 2 tells the methods apart: where one has further letters after the 2 it
// reaches the first of them, otherwise it returns to A.
TEST_F(TextEntry, TheCharactersAreThoseOfTheChosenInputMethod) {
    const std::pair<int, std::u16string_view> fifthTaps[] = {
        {0, u"A"}, {2, u"Ä"}, {16, u"Â"}, {17, u"A"}, {18, u"A"}};  // the last two have no table
    for (const auto& [method, text] : fifthTaps) {
        chooseInputMethod(method);
        begin(CPanel::EDIT_UPPER);
        panel->type("22222");
        EXPECT_EQ(panel->getEditText(), text) << method;
    }
}

// The open character belongs to the first panel. Setting up, filling and clearing another one must
// not settle or forget it.
TEST_F(TextEntry, ACharacterStillAwaitsItsTimeWhenAnotherPanelIsFilled) {
    begin(CPanel::EDIT_UPPER);
    auto behind = makeWidget<CPanel>(0, 1, panel->layout());
    DisplayLock stillTime;
    panel->type("2");
    behind->setEditMode(CPanel::EDIT_LOWER);
    behind->setEditText(u"other", false);
    behind->clear();
    // True means that there was still something to cancel.
    EXPECT_TRUE(CursorTask::getInstance()->cancelCommit());
}

// Calls the editing functions in random order, with arguments in and out of range, and checks
// after each step that text and cursor fit together. The generator has its default seed, so the
// same numbers come in each run.
TEST_F(TextEntry, NoOrderOfKeysLeadsTheCursorAstray) {
    constexpr int MAX_LENGTH = 6;
    std::minstd_rand random;
    // Gives a number from 0 to count - 1.
    const auto below = [&](int count) { return static_cast<int>(random() % count); };
    UNICODE_CHAR given = 0;
    const std::function<void()> steps[] = {
        [&] { panel->handleEditKeyChar(KEY_NUM_0 + below(12), &given); },
        [&] { panel->handleEditKeyEx(KEY_NUM_0 + 7); },
        [&] { panel->handleEditKey(KEY_NavLeft + below(7)); },
        [&] { panel->handleEditKey(KEY_La1 + below(8)); },
        [&] { panel->handleKey(below(4)); },
        [&] { panel->setCursorPos(below(20) - 5); },
        [&] { panel->replaceLastChar(u'x'); },
        [&] { panel->setEditText(u"a given text" + below(12), below(2)); },
        [&] { panel->pauseEditMode(below(4) == 0); },
        [&] { below(4) == 0 ? panel->stop() : panel->start(); },
        [&] {
            // The type runs from -1 to 6 and the line from 0 to 5, so some of these are beyond
            // what the panel has.
            panel->setEditMode(below(8) - 1, below(6), CAppLine::PAGE_ROW, CSoftkeyPanel::EDIT_SET_SAVE);
            // Each new edit mode needs the limit again, because the check below relies on it.
            panel->setEditLineAttribute(MAX_LENGTH);
        },
    };
    chooseInputMethod(1);  // key 7 has more capitals than small letters with this method
    CQTSurface::getInstance()->AddItem(panel.get());
    for (int step = 0; step < 5000; ++step) {
        steps[below(std::size(steps))]();
        const std::u16string text = panel->getEditText();
        ASSERT_LE(text.size(), size_t{MAX_LENGTH}) << step;
        ASSERT_EQ(text.find(u'\0'), text.npos) << step;
        // A negative cursor becomes a huge number in the cast, so this catches both ends.
        ASSERT_LE(static_cast<size_t>(panel->getCursor()), text.size()) << step;
        // Painting after each step lets the drawing code meet the odd states too.
        display.paint();
    }
    panel->stop();
}

// The third tap on key 7 gives R, which is still open when the softkeys change the type. It must
// be settled then, so that the next 7 is added rather than replacing it.
TEST_F(TextEntry, SwitchingTheLetterCaseKeepsEveryCharacter) {
    begin(CPanel::EDIT_CAPITALISED);
    panel->type("777");  // "R", not committed yet
    // This softkey turns to further ones, among which key 2 then changes the type.
    EXPECT_EQ(panel->handleKey(3), SOFTKEY_MORE);
    EXPECT_EQ(panel->handleKey(2), SOFTKEY_EDIT_TYPE);
    EXPECT_EQ(panel->isEditMode(), CPanel::EDIT_DIGITS);
    panel->type("7");
    EXPECT_EQ(panel->getEditText(), u"R7");
}

// Lists the ways in which an open character can end; after each of them the line of candidates has
// to be hidden.
TEST_F(TextEntry, TheCandidatesGoWithTheirCharacter) {
    const std::pair<const char*, void (*)(OpenPanel&)> endings[] = {
        {"time", [](OpenPanel& tapped) { tapped.charCommit(); }},
        {"single character", [](OpenPanel& tapped) { tapped.type("*"); }},
        {"cursor", [](OpenPanel& tapped) { tapped.setCursorPos(0); }},
        {"deletion", [](OpenPanel& tapped) { tapped.deleteLastChar(); }},
        {"text", [](OpenPanel& tapped) { tapped.setEditText(u"other", false); }},
        {"pause", [](OpenPanel& tapped) { tapped.pauseEditMode(true); }},
        {"end", [](OpenPanel& tapped) { tapped.setEditMode(CPanel::EDIT_OFF); }},
        {"other panel", [](OpenPanel& tapped) { tapped.stop(); }},
    };
    for (const auto& [name, end] : endings) {
        begin(CPanel::EDIT_LOWER);
        panel->type("2");
        // The view manager has one such line for all panels, which is why another panel could hide
        // it by mistake.
        const CSymbolLine* candidates = CViewManager::getInstance()->getAuxWidget();
        ASSERT_TRUE(candidates && candidates->isVisible()) << name;
        // A panel that is not being edited is stopped, and the candidates of the other must stay.
        makeWidget<OpenPanel>(MODELTYPE5311)->stop();  // in the background
        EXPECT_TRUE(candidates->isVisible()) << name;
        end(*panel);
        EXPECT_FALSE(candidates->isVisible()) << name;
    }
}

// Positions outside the text are moved to its nearest end, and the position reached is returned:
// 50 gives 3 and -4 gives 0. A step or deletion without room changes nothing and says so.
TEST_F(TextEntry, TheCursorStaysWithinTheText) {
    begin(CPanel::EDIT_DIGITS);
    panel->setEditText(u"123", false);
    EXPECT_EQ(panel->setCursorPos(50), 3);
    EXPECT_EQ(panel->setCursorPos(-4), 0);
    EXPECT_EQ(panel->cursorLeft(), CPanel::EDIT_NO_ROOM);
    EXPECT_EQ(panel->deleteLastChar(), CPanel::EDIT_NOTHING);
    panel->type("9");
    EXPECT_EQ(panel->getEditText(), u"9123");

    panel->setCursorPos(4);
    EXPECT_EQ(panel->cursorRight(false), CPanel::EDIT_NO_ROOM);
    // With true, a step past the end adds a space. Going back over it takes it away again, so the
    // text is "9123" with the cursor at 4.
    EXPECT_EQ(panel->cursorRight(true), CPanel::EDIT_DONE);
    EXPECT_EQ(panel->getEditText(), u"9123 ");
    panel->cursorLeft();
    EXPECT_EQ(panel->getEditText(), u"9123");
    EXPECT_EQ(panel->getCursor(), 4);
}

// With true, the given text is replaced as a whole by the first key. Moving the cursor first gives
// that up: it then stands behind the 1, and the 5 is inserted there.
TEST_F(TextEntry, AGivenTextCanBeReplacedOrContinued) {
    begin(CPanel::EDIT_DIGITS);
    panel->setEditText(u"1234", true);
    panel->type("5");
    EXPECT_EQ(panel->getEditText(), u"5");

    panel->setEditText(u"1234", true);
    panel->cursorRight(true);
    panel->type("5");
    EXPECT_EQ(panel->getEditText(), u"15234");

    // The limit is 128 characters. A longer given text is cut, and a key typed into a full text is
    // refused.
    const std::u16string longest(128, u'1');
    panel->setEditText((longest + u"2").c_str(), false);
    EXPECT_EQ(panel->getEditText(), longest);
    EXPECT_EQ(panel->handleEditKey(KEY_NUM_0), CPanel::EDIT_NO_ROOM);
}

// The group after the colon has two characters, so 3 and 4 complete it. The 5 would be a fifth
// character and is left to others.
TEST_F(TextEntry, AnAddressTakesFourCharactersBetweenSeparators) {
    begin(CPanel::EDIT_DIGITS);
    panel->setEditText(u"FC00:12", false);
    EXPECT_EQ(panel->handleEditKeyEx(KEY_NUM_0 + 3), CPanel::EDIT_DONE);
    EXPECT_EQ(panel->handleEditKeyEx(KEY_NUM_0 + 4), CPanel::EDIT_DONE);
    EXPECT_EQ(panel->handleEditKeyEx(KEY_NUM_0 + 5), CPanel::EDIT_NOT_HANDLED);
    EXPECT_EQ(panel->getEditText(), u"FC00:1234");
}

// While the list is open, digits do not go into the text. The chosen symbol is added behind the
// open "a", the list closes and the title returns, so a second OK key has nothing left to pick.
TEST_F(TextEntry, ASymbolIsPickedOverTheList) {
    panel->setTitle(u"New contact");
    begin(CPanel::EDIT_LOWER);
    panel->type("2");
    panel->setCursorWidget(panel.get());
    EXPECT_EQ(panel->handleEditKey(KEY_NUM_0 + 3), CPanel::EDIT_NOT_HANDLED);
    panel->handleEditKey(KEY_NavDown);
    panel->handleEditKey(KEY_NavRight);
    EXPECT_EQ(panel->handleEditKey(KEY_NavOk), CPanel::EDIT_DONE);
    EXPECT_EQ(panel->getEditText(), u"a@");
    EXPECT_EQ(panel->title(), u"New contact");
    EXPECT_EQ(panel->handleEditKey(KEY_NavOk), CPanel::EDIT_NOT_HANDLED);
}

// Mode -1 stops the editing but leaves the text to be read, whereas EDIT_OFF clears it.
TEST_F(TextEntry, ItsTextIsKeptOnlyWhenAskedTo) {
    begin(CPanel::EDIT_DIGITS);
    panel->type("12");
    panel->setEditMode(-1);
    EXPECT_EQ(panel->handleEditKey(KEY_NUM_0), CPanel::EDIT_NOT_HANDLED);
    EXPECT_EQ(panel->getEditText(), u"12");
    panel->setEditMode(CPanel::EDIT_DIGITS, 1);
    panel->setEditMode(CPanel::EDIT_OFF);
    EXPECT_EQ(panel->getEditText(), u"");
}

}  // namespace
