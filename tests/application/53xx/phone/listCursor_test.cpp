/*
 * Checks which line of a list is selected and which comes first on the page. A bare ListCursor is
 * moved with keys, whereas CallCursor chooses among the buttons of a sample snapshot. The latter
 * tests change the snapshot, call the cursor and read the result from the ButtonList that both
 * share.
 */
#include <gtest/gtest.h>

#include "application/53xx/phone/screen/lists/callCursor.h"
#include "tests/application/53xx/phone/sampleSnapshot.h"
#include "tests/manager/graphics/temporarySettings.h"

namespace {

TEST(ListCursor, WrapsInOneColumnAndKeepsToItsPagesInTwo) {
    const struct {
        int count, page;
        bool twoColumns;
        std::string_view keys;  // lower case moves by a line, upper case by a page
        int first, selected;
    } CASES[] = {
        {10, 4, false, "dddd", 1, 4}, {10, 4, false, "u", 6, 9},    {10, 4, false, "ud", 0, 0},
        {10, 4, false, "DD", 6, 6},   {10, 4, false, "DDD", 0, 0},  {10, 4, false, "U", 6, 6},
        {3, 4, false, "D", 0, 1},     {0, 4, false, "dU", 0, 0},    {10, 8, true, "D", 2, 2},
        {13, 8, true, "DD", 8, 8},    {24, 8, true, "DDD", 16, 16}, {24, 8, true, "U", 0, 0},
    };
    for (const auto& [count, page, twoColumns, keys, first, selected] : CASES) {
        ListCursor cursor;
        cursor.setPage(page, twoColumns);
        cursor.setCount(count);
        for (const char key : keys)
            std::islower(key) ? cursor.moveLine(key == 'd' ? 1 : -1) : cursor.movePage(key == 'D' ? 1 : -1);
        EXPECT_EQ(std::pair(cursor.first(), cursor.selected()), std::pair(first, selected)) << count << ' ' << keys;
    }
}

class CallCursorRules : public testing::Test {
protected:
    // The cursor already refers to `calls` and `snapshot` when the list is filled here, so it sees
    // later changes of both.
    CallCursorRules() {
        calls.cursor.setPage(4, false);
        calls.assign(homeButtons(snapshot, 4));
    }

    TemporarySettings settings;
    PhoneSnapshot snapshot = sampleSnapshot(10);
    ButtonList calls;
    CallCursor cursor{calls, snapshot};
};

TEST_F(CallCursorRules, KeepTheMostImportantOtherCallInSight) {
    setCall(snapshot, 2, CS_HELD);
    setCall(snapshot, 7, CS_ALERTING);
    cursor.SelectCALine(5);
    EXPECT_EQ(calls.cursor.first(), 4);
    setCall(snapshot, 2, CS_ACTIVE);
    cursor.SelectCALine(5);
    EXPECT_EQ(calls.cursor.first(), 2);
}

TEST_F(CallCursorRules, LeaveAUserAloneWhoIsDialling) {
    snapshot.offHook = true;
    setCall(snapshot, 0, CS_DIALING);
    setCall(snapshot, 1, CS_ALERTING);
    cursor.SelectNewCall(1);
    EXPECT_EQ(calls.selectedButton(), 0);
    setCall(snapshot, 0, CS_ACTIVE);
    cursor.SelectNewCall(1);
    EXPECT_EQ(calls.selectedButton(), 1);
}

TEST_F(CallCursorRules, PreferTheCallThatHasWaitedLongestToAFreeAppearance) {
    setCall(snapshot, 1, CS_HELD, 20);
    // The smaller last argument, 10, marks the call that has waited longer.
    setCall(snapshot, 2, CS_HELD, 10);
    cursor.SelectChangedCA(3);
    EXPECT_EQ(calls.selectedButton(), 2);
}

TEST_F(CallCursorRules, StayOnTheirButtonWhenTheListChanges) {
    cursor.SelectCALine(9);
    // Button 4 leaves the list and those after it move up a line, so the selection must follow the
    // button, not the line number. If the button itself is gone, the selection returns to the
    // start.
    snapshot.buttons[4].kind = ButtonSnapshot::featureButton;
    calls.assign(homeButtons(snapshot, 4));
    EXPECT_EQ(calls.selectedButton(), 9);
    calls.assign({0, 1});
    EXPECT_EQ(calls.cursor.first(), 0);
    EXPECT_EQ(calls.selectedButton(), 0);
}

}  // namespace
