/*
 * Gives keys to a CSoftkeyPanel and asks by position what stands there. The bar has four
 * positions, and when there are more keys the last one becomes SOFTKEY_MORE. Asking for that
 * position also turns the page, so getSoftKeyAt acts like a press and the order of calls matters.
 * Keys of the application and sets for text entry compete for the same positions, and the tests
 * follow which of them wins. The templates at the end are laid out without a bar.
 */
#include "manager/graphics/panel/softkeyPanel.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/offered/softKeyTemplates.h"
#include "manager/graphics/panel/editType.h"
#include "manager/graphics/surface/shownTexts.h"
#include "tests/manager/graphics/temporarySettings.h"
#include "tests/support/displayPicture.h"

namespace {

class SoftKeys : public testing::Test {
protected:
    // Each key has its index as its label number, so that a record read back tells which key it
    // was.
    void give(int count) {
        std::vector<D_SOFTKEY> keys(count);
        for (int i = 0; i < count; ++i) {
            keys[i].nType = SOFTKEY_TEXT_ID;
            keys[i].labelId = i;
        }
        bar.setSoftKeys(keys.data(), count);
    }
    // Returns the index of the key at each of the first three positions, or -1 if there is none.
    std::string shown() {
        // Leaves out the fourth position on purpose, since asking there could turn the page.
        std::string keys;
        for (int position = 0; position < 3; ++position) {
            int index = -1;
            bar.getSoftKeyAt(position, &index);
            keys += std::to_string(index) + " ";
        }
        return keys;
    }

    TemporarySettings settings;
    DisplayPicture display{MODELTYPE5341};
    CSoftkeyPanel bar{displayLayout(MODELTYPE5341, ScreenStyle::ordinary)};
};

// Six keys make two pages of three, because the fourth position is taken by the key that turns
// them. Four keys fit without it, so the last position then holds key 3 itself.
TEST_F(SoftKeys, MorePagesThroughAllKeysAndBackToTheFirst) {
    give(6);
    EXPECT_EQ(shown(), "0 1 2 ");
    EXPECT_EQ(bar.getSoftKeyAt(3), SOFTKEY_MORE);
    EXPECT_EQ(shown(), "3 4 5 ");
    bar.getSoftKeyAt(3);
    EXPECT_EQ(shown(), "0 1 2 ");

    give(4);  // all of them fit
    int index = -1;
    EXPECT_EQ(bar.getSoftKeyAt(3, &index), SOFTKEY_TEXT);
    EXPECT_EQ(index, 3);
}

// Of the 20 keys only 16 are kept. Five turns of three keys each lead to index 15, which stands
// alone on the last page.
TEST_F(SoftKeys, TheLastOfSixteenStandsAlone) {
    give(20);
    for (int page = 0; page < 5; ++page)
        bar.getSoftKeyAt(3);
    EXPECT_EQ(shown(), "15 -1 -1 ");
    // The number 99 shows that an empty position leaves the caller's record as it was.
    D_SOFTKEY record{.labelId = 99};
    EXPECT_EQ(bar.getSoftKeyAt(1, nullptr, &record), SOFTKEY_NONE);
    EXPECT_EQ(record.labelId, 99);
    EXPECT_EQ(bar.getSoftKeyAt(7), SOFTKEY_NONE);
    EXPECT_EQ(bar.getSoftKeyAt(-1), SOFTKEY_NONE);
    display.paint();
}

// `count` is the space on entry and the number of keys on return. With no space the call fails
// with -1, and with 99 it succeeds and reports the 16 keys that are kept. On the second page
// position 1 holds key 4.
TEST_F(SoftKeys, TellWhatThePositionsShowAndNothingBeyond) {
    give(20);
    bar.getSoftKeyAt(3);
    CSoftkeyPanel::Records told;
    // Filled with a type that the bar does not show, so that entries which were not overwritten
    // would be noticed below.
    told.fill({.nType = SOFTKEY_STOP});
    int count = 0;
    EXPECT_EQ(bar.updateSoftKeys(told, count), -1);
    count = 99;
    EXPECT_EQ(bar.updateSoftKeys(told, count), 1);
    EXPECT_EQ(count, 16);
    EXPECT_EQ(told[1].labelId, 4);
    EXPECT_EQ(told[3].nType, SOFTKEY_MORE);
    EXPECT_THAT(std::span(told).subspan(4), testing::Each(testing::Field(&D_SOFTKEY::nType, SOFTKEY_NONE)));
}

// If the application itself puts SOFTKEY_MORE at the last position, asking for it only returns the
// type. The page stays, as key 0 is still in front.
TEST_F(SoftKeys, AMoreKeyOfTheApplicationIsLeftToIt) {
    const D_SOFTKEY keys[] = {{.nType = SOFTKEY_TEXT}, {}, {}, {.nType = SOFTKEY_MORE}};
    bar.setSoftKeys(keys, 4);
    EXPECT_EQ(bar.getSoftKeyAt(3), SOFTKEY_MORE);
    EXPECT_EQ(shown(), "0 -1 -1 ");
}

// The last position offers the backlight key only if neither cancel nor the credentials screen
// prevents it. One model offers it even with 0 minutes, while the other needs a time such as 120.
TEST_F(SoftKeys, TheLightCanBeSwitchedOffWhereThereIsNothingToCancel) {
    const struct {
        int model, lightOffMinutes;
        bool cancel, credentials;
        int lastKey;
    } cases[] = {
        {MODELTYPE5341, 0, false, false, SOFTKEY_NONE},        {MODELTYPE5311, 0, false, false, SOFTKEY_BACKLIGHT},
        {MODELTYPE5341, 120, true, false, SOFTKEY_CANCEL},     {MODELTYPE5341, 120, false, true, SOFTKEY_NONE},
        {MODELTYPE5341, 120, false, false, SOFTKEY_BACKLIGHT},
    };
    for (const auto& expected : cases) {
        eModelType = expected.model;
        setSetting<eDATA_BAKLIGHTOFF>(expected.lightOffMinutes);
        displayState.credentialsScreenShown = expected.credentials;
        // Each case starts from the empty set and not from what the case before has left.
        bar.setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_NONE);
        bar.setCancelEnabled(expected.cancel);
        bar.setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_ENTER);
        bar.setSoftKeyMode(true, EditTypes::EDIT_LOWER, false);
        EXPECT_EQ(bar.getSoftKeyAt(3), expected.lastKey) << "case " << &expected - cases;
    }
}

// While the keys of the text entry are shown, the application's own are refused with -1. A key
// that would have no effect answers SOFTKEY_NONE: deleting needs a text, and saving has to be
// allowed by setSoftKeyState.
TEST_F(SoftKeys, KeysOfTheTextEntryOnlyWorkWhileTheyMeanSomething) {
    bar.setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_SAVE);
    bar.setSoftKeyMode(true, EditTypes::EDIT_LOWER, false);
    D_SOFTKEY own{.nType = SOFTKEY_TEXT};
    EXPECT_EQ(bar.setSoftKeys(&own, 1), -1);

    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_NONE);  // nothing to delete
    EXPECT_EQ(bar.getSoftKeyAt(1), SOFTKEY_NONE);  // nothing to save
    bar.setTextPresent(true);
    bar.setSoftKeyState(true, false, -1);
    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_BACKSPACE);
    EXPECT_EQ(bar.getSoftKeyAt(1), SOFTKEY_SAVE);

    bar.setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_SYMBOLS);
    bar.setSoftKeyMode(true, EditTypes::EDIT_LOWER, false);
    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_INSERT);
    // EDIT_SET_PREVIOUS goes back to the set that was in use before the symbols, which is why
    // backspace is at the first position again.
    bar.setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_PREVIOUS);
    bar.setSoftKeyMode(true, EditTypes::EDIT_LOWER, false);
    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_BACKSPACE);
}

// Empty positions appear as "-", so the place of a key can be told from the text. With all keys
// deleted the bar contributes nothing, not a row of dashes.
TEST_F(SoftKeys, TheTextsOfTheDisplayShowWhichPositionsAreEmpty) {
    CQTSurface::getInstance()->AddItem(&bar);
    bar.start();
    const D_SOFTKEY keys[] = {
        {}, {}, {.nType = SOFTKEY_TEXT, .label = u"Verify"}, {.nType = SOFTKEY_TEXT, .label = u"Cancel"}};
    bar.setSoftKeys(keys, 4);
    display.paint();
    EXPECT_EQ(shownTexts(), "-  -  Verify  Cancel\n");
    bar.deleteSoftKeys();
    EXPECT_EQ(shownTexts(), "");
}

TEST_F(SoftKeys, ALabelWithoutRoomEndsInAnEllipsis) {
    CQTSurface::getInstance()->AddItem(&bar);
    bar.start();
    const D_SOFTKEY key{.nType = SOFTKEY_TEXT, .label = u"WWWWWWWWW"};
    bar.setSoftKeys(&key, 1);
    display.paint();
    EXPECT_THAT(shownTexts(), testing::HasSubstr("WW…"));
}

// The result is the number of positions used, counting empty ones in front: a single key at the
// last of four positions gives 4. A template that does not fit is refused whole with 0, as are
// numbers outside the table such as 109 and -1.
TEST(SoftKeyTemplates, AreLaidOutForTheDisplay) {
    D_SOFTKEY keys[6];
    const struct {
        int model, number, capacity, count;
    } cases[] = {
        {MODELTYPE5341, 4, 6, 1},   {MODELTYPE5311, 4, 6, 4},  // "Cancel" is at the last position
        {MODELTYPE5341, 55, 6, 6},  {MODELTYPE5308, 55, 6, 6}, {MODELTYPE5341, 55, 4, 0},  // no space for it
        {MODELTYPE5341, 109, 6, 0}, {MODELTYPE5341, -1, 6, 0},
    };
    // The model is global and no fixture is used here, so it is saved and put back by hand.
    const int before = eModelType;
    for (const auto& expected : cases) {
        eModelType = expected.model;
        EXPECT_EQ(prepareSKTemplate(expected.number, keys, expected.capacity), expected.count) << expected.number;
    }
    eModelType = before;
}

}  // namespace
