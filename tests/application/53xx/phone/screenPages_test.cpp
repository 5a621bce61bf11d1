/*
 * Draws the pages of the phone from a snapshot made by hand and compares the texts that reach the
 * display. A test changes the snapshot and then calls shown(), where PhoneViews takes the change
 * over, PageComposer builds the page and the call for the top line, and PhonePanels draws both.
 * The views, the rows and the composer work on the same snapshot, so a change takes effect with
 * the next shown().
 */
#include <regex>

#include "application/53xx/phone/screen/pageComposer.h"
#include "application/53xx/phone/screen/phonePanels.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/topLine.h"
#include "tests/application/53xx/phone/sampleSnapshot.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/manager/graphics/temporarySettings.h"

namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

class Pages : public ScreenTest {
protected:
    Pages() {
        views.getTopLine()->setText(CTopLine::EXTENSION, u"201");
        views.getTopLine()->setText(CTopLine::DATE, u"14:05 3/03/27");
        phone.onFocusChanged(true, false);
    }
    // The test of the agent sets this status, and displayState outlasts the fixture.
    ~Pages() override { displayState.callCentreStatus = 0; }

    // The number of columns is known after applySnapshot and has to be in displayState before the
    // page is composed. The exchange tells the panels once per test that this is the first page.
    std::string shown(const std::string& picture) {
        phone.applySnapshot();
        displayState.phoneHasTwoColumns = phone.IsTwoColumn();
        panels.show(composer.page(false), std::exchange(first, false));
        panels.show(composer.topLineCall());
        look("phone-" + picture);
        return shownTexts();
    }
    // Fills in both timers whatever the state is, so that a test shows which one the row picks.
    // The caller may still change the returned button, for instance its lamps, which setCall has
    // just set.
    ButtonSnapshot& call(int index, AppearanceState state, const std::u16string& text) {
        ButtonSnapshot& changed = setCall(snapshot, index, state);
        changed.display = text;
        changed.callTimer = u"  12:07";
        changed.holdTimer = u"   0:42";
        return changed;
    }

    TemporarySettings settings;
    // Has to be declared before the views, rows and composer, which are constructed with it.
    PhoneSnapshot snapshot = sampleSnapshot();
    PhoneViews phone{snapshot};
    ButtonRows rows{snapshot};
    PageComposer composer{snapshot, phone, rows};
    PhonePanels panels;
    bool first = true;
};

TEST_P(Pages, ShowEachCallWithItsOwnTimer) {
    EXPECT_THAT(shown("idle"), HasSubstr("Feature List.\n201\n201\n201\n"));
    call(0, CS_ACTIVE, u"Ben      202");
    call(1, CS_HELD, u"Carla  203");
    call(2, CS_ALERTING, u"Maximilian Mustermann-Schmidt  0049302468135").holdTimer = u"";
    EXPECT_THAT(shown("calls"),
                AllOf(HasSubstr("Active Call\nBen 202  12:07\nCarla 203  0:42\nMaximilian"), HasSubstr("…")));
    // The caption follows the selected call: the active one before, the ringing one now.
    phone.calls.cursor.select(2);
    EXPECT_THAT(shown("ringing"), HasSubstr("Incoming Call"));
    call(2, CS_CONFERENCE, u"");
    // Under a soft hold the row shows the call timer, 12:07, and no longer the hold timer, 0:42.
    call(1, CS_HELD, u"Carla  203").lamps = LampState::softHeld;
    call(0, CS_BRIDGED, u"Ben 202");
    EXPECT_THAT(shown("conference"), HasSubstr("Ben 202\nCarla 203  12:07\nConference Call  12:07"));
}

TEST_P(Pages, PutACallOnTheTopLineWhileItsRowIsOutOfSight) {
    addFeature(snapshot, FEATURE_TEAM_BUTTON, u"Dora").selectRate = LampRate::steady;
    call(1, CS_ALERTING, u"Ben  202");
    // While row 1 is on the page, the top line keeps the time. On the page of features that row is
    // hidden, and "Ben 202" takes the place of the time.
    snapshot.lastDisplayed = 1;
    EXPECT_THAT(shown("in-sight"), testing::StartsWith("201  14:05"));
    phone.show(PhoneView::features);
    EXPECT_THAT(shown("features"), AllOf(testing::StartsWith("201  Ben 202"), HasSubstr("Send All\nDora\nSelect")));
}

// Each line key must press the button whose label is beside it.
TEST_P(Pages, KeepRowsAndLineKeysTogetherOnEveryPage) {
    snapshot = sampleSnapshot(19);
    for (int index = 0; index < 19; ++index)
        snapshot.buttons[index].label = {u'L', static_cast<char16_t>(u'a' + index)};
    // The display text equals the label, so that the row differs from an idle one by its timer
    // alone, which is removed before the comparison.
    call(1, CS_ACTIVE, u"Lb");
    for (const auto& [columns, agent] : {std::pair(0, false), {1, false}, {0, true}, {1, true}}) {
        setSetting<eDATA_PHNSCRWIDTH>(columns);
        snapshot.agent.loggedIn = agent;
        for (int page = 0; page < 5; ++page) {
            const std::string text =
                shown("page" + std::to_string(columns) + std::to_string(agent) + std::to_string(page));
            std::string rowsByKey;
            for (int key = 0; key < layout.listLineCount; ++key) {
                for (const int side : {0, 1}) {
                    const int entry =
                        phone.calls.cursor.entryAt(phone.cellOfLineKey(key + side * layout.listLineCount));
                    if (entry >= 0 && (side == 0 || phone.IsTwoColumn()))
                        rowsByKey += std::string(side == 0 ? "\nL" : "  L") + static_cast<char>('a' + entry);
                }
            }
            EXPECT_THAT(std::regex_replace(text, std::regex("  12:07"), ""), HasSubstr(rowsByKey + "\n"));
            phone.movePage(1);
        }
    }
}

TEST_P(Pages, TellAnAgentHisWorkStateAndAllOfALongDisplay) {
    setSetting<eDATA_CALLCTRSTAT>(1);
    displayState.callCentreStatus = 1;
    EXPECT_THAT(shown("logged-out"), HasSubstr("Logged Out"));
    // The agent has asked for after-call work during a call, which shows as Pending. Once that
    // lamp is off, his work mode counts again and shows as Available.
    snapshot.agent = {
        .loggedIn = true, .workMode = FEATURE_AUTO_IN, .shownMode = FEATURE_AFTER_CALL, .shownRate = LampRate::held};
    addFeature(snapshot, FEATURE_QUEUE_CALLS, u"Queue").statusRate = LampRate::ringing;
    call(0, CS_ACTIVE, u"Ben  202");
    snapshot.lastDisplayed = 0;  // then a text about the queue arrived
    snapshot.generalText = u"WWW MAXIMUM WAIT 0:42 WWWWWWWWWWWWWW END";
    EXPECT_THAT(shown("agent"), AllOf(HasSubstr("Pending\nWWW MAXIMUM"), Not(HasSubstr("END"))));
    // The text is too wide for its line, so its end appears only after some seconds.
    snapshot.seconds += 2;
    snapshot.agent.shownRate = LampRate::off;
    EXPECT_THAT(shown("agent-later"), AllOf(HasSubstr("Available"), HasSubstr("END")));
}

TEST_P(Pages, OfAPhoneWithoutAUserOfferTheLogin) {
    // The snapshot still holds the three appearances labelled 201, but without a user they must
    // not be shown.
    snapshot.nativeMode = true;
    snapshot.buttons[NATIVE_BUTTON].kind = ButtonSnapshot::ownAppearance;
    setSetting<eDATA_PHNEMERGNUM>("112");
    EXPECT_THAT(shown("native"), AllOf(HasSubstr("Login"), HasSubstr("Emerg."), Not(HasSubstr("\n201"))));
}

INSTANTIATE_TEST_SUITE_P(Displays, Pages, THREE_DISPLAYS);

}  // namespace
