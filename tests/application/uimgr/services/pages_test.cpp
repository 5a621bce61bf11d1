/*
 * Drives menu pages with key codes and checks the text that is drawn. The Pages fixture hands
 * SCREENS to the menu host, and the functions in that table build a settings page from SETTINGS
 * and a long list whose rows open a text entry. Chosen values land in a global vector, while the
 * list keeps the rows it was asked for and the typed text in its own members. The last test
 * registers its own queue as that of the UI manager to read the text mode requests.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "application/uimgr/services/pages/entryScreen.h"
#include "application/uimgr/services/pages/settingsScreen.h"
#include "core/keys/keyCodes.h"
#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"
#include "core/text/utf8Text.h"
#include "tests/application/uimgr/screenText.h"
#include "tests/application/uimgr/shownMenu.h"

namespace {

using testing::HasSubstr;

enum class Screen { none, settings, names };

constexpr MenuSetting::Choice CHOICES[] = {{2, u"two"}, {5, u"five"}, {14, u"fourteen"}};
constexpr MenuSetting::Choice ON_OFF[] = {{1, u"On"}, {0, u"Off"}};
constexpr MenuSetting SETTINGS[] = {
    {u"Group", eDATA_GROUP, CHOICES},
    {u"Bring the screen with all lines of this telephone to the front when it rings", eDATA_PHNSCRONALERT, ON_OFF}};

// A global, because the screens are made by captureless functions in a constexpr table. It
// outlives a fixture, so a test that reads it clears it first.
std::vector<int> stored;

class Names : public MenuScreen {
public:
    MenuPage buildLines() override {
        // The rows are not built here: the page gets their number and a function that makes one
        // row on demand. That function and the row's action refer to this screen, so it must
        // outlive them.
        return {.longRows = 2500,
                .longRow =
                    [this](int row) {
                        // Counts repeated requests for the same row too.
                        asked.push_back(row);
                        return menuRow(u"Name " + fromUtf8(std::to_string(row)), [this] { enter(); });
                    },
                .keys = {suggestedKey(SK_SELECT, changesSelected())}};
    }

    std::vector<int> asked;
    std::string entered;

private:
    void enter() {
        // The entry lies on top of this list and writes the result into it through the captured
        // pointer, so the list has to stay alive below it.
        openOnTop(std::make_unique<EntryScreen>(Entry{.title = TEXT_CRAFT_PROCEDURES,
                                                      .current = u"old",
                                                      .input = TypedText{3},
                                                      .store = [this](const std::string& typed) {
                                                          entered = typed;
                                                          return typed != "bad";
                                                      }}));
    }
};

constexpr MenuScreenRow SCREENS[] = {
    {Screen::settings, Screen::none,
     [] {
         return std::unique_ptr<MenuScreen>(
             std::make_unique<SettingsScreen>(SettingTable{.subTitle = TEXT_GROUP,
                                                           .rows = SETTINGS,
                                                           .keepsEnds = true,
                                                           .store = [](std::span<const ChangedSetting> changes) {
                                                               for (const ChangedSetting& changed : changes)
                                                                   stored.push_back(changed.value);
                                                           }}));
     }},
    {Screen::names, Screen::none, [] { return std::unique_ptr<MenuScreen>(std::make_unique<Names>()); }},
};

class Pages : public ShownMenu {
protected:
    Pages() : ShownMenu(SCREENS) {}
};

TEST_F(Pages, StepThroughTheChoicesOfASetting) {
    stored.clear();
    show(Screen::settings);
    EXPECT_THAT(screenText(), HasSubstr("fourteen"));  // the setting is 0, which is not one of the choices
    press({KEY_NavRight});
    EXPECT_THAT(screenText(), HasSubstr("two"));
    // The expected five fits a cycle in which left goes from two round to fourteen and then to
    // five, OK steps on to fourteen, and left returns to five.
    press({KEY_NavLeft, KEY_NavLeft, KEY_NavOk, KEY_NavLeft});
    EXPECT_THAT(screenText(), HasSubstr("five"));
    press({KEY_Sk1});
    // The table has two settings, but only the changed one reaches the store function.
    EXPECT_THAT(stored, testing::ElementsAre(5));
    EXPECT_FALSE(menu.current());
}

TEST_F(Pages, KeepTheEndOfALabelThatIsTooLong) {
    show(Screen::settings);
    // The label loses its start, which an ellipsis replaces. The O matches both On and Off.
    EXPECT_THAT(screenText(), testing::ContainsRegex("\n….* when it rings  O"));
}

TEST_F(Pages, AskALongListOnlyForWhatShows) {
    // The host returns the same object that it shows afterwards, so what the list records can be
    // read here.
    auto& names = dynamic_cast<Names&>(*menu.screen(Screen::names));
    show(Screen::names);
    press({KEY_NavDownPage, KEY_NavDownPage});
    EXPECT_THAT(screenText(), HasSubstr("Name 12"));
    EXPECT_LT(names.asked.size(), 100u);
}

TEST_F(Pages, TakeATextThatLiesOverTheListAndComeBackToItsRow) {
    auto& names = dynamic_cast<Names&>(*menu.screen(Screen::names));
    show(Screen::names);
    press({KEY_NavDown, KEY_NavDown, KEY_NavOk});
    EXPECT_THAT(screenText(), HasSubstr("old"));
    press({KEY_NUM_2, KEY_NUM_3});
    // Leaves the entry without storing: entered stays empty and the list has row 2 selected again.
    press({KEY_Sk3});
    EXPECT_THAT(screenText(), HasSubstr("Name 2"));
    EXPECT_EQ(names.entered, "");
    EXPECT_EQ(menu.view().selectedRow(), 2);
    // OK opens the entry again. Two taps on 2 give b, then 3 gives d and 5 gives j, which replace
    // the old text.
    press({KEY_NavOk, KEY_NUM_2, KEY_NUM_2, KEY_NUM_3, KEY_NUM_5, KEY_NUM_6, KEY_NavOk});
    EXPECT_EQ(names.entered, "bdj");  // there is no room for a fourth character
    EXPECT_EQ(menu.view().selectedRow(), 2);
}

// Otherwise the rest of the user's input would be dialled.
TEST_F(Pages, HaveTheDialPadAgainAfterACall) {
    const int requests = msgQCreate(10);
    setTaskMsgQId(TASK_UIMGR, requests);
    show(Screen::names);
    press({KEY_NavOk});
    // The entry asked for text mode when it opened. Going off hook gives it up and going on hook
    // asks again, hence true, false, true.
    menu.handle(WENT_OFF_HOOK);
    menu.handle(WENT_ON_HOOK);
    std::vector<bool> holds;
    while (const auto message = TaskMessage::receive(requests, NO_WAIT))
        if (const auto request = message->get(TEXT_MODE_REQUEST))
            holds.push_back(request->on);
    EXPECT_THAT(holds, testing::ElementsAre(true, false, true));
    // Unregister the queue before it is deleted, so that no later sender finds its number.
    setTaskMsgQId(TASK_UIMGR, 0);
    msgQDelete(requests);
}

}  // namespace
