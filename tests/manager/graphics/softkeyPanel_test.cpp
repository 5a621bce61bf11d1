#include "manager/graphics/panel/softkeyPanel.h"

#include <gtest/gtest.h>

#include "core/modelType.h"
#include "manager/graphics/panel/softKeyTemplates.h"
#include "tests/support/displayPicture.h"

namespace {

class SoftKeys : public testing::Test {
protected:
    void give(int count) {
        std::vector<D_SOFTKEY> keys(count);
        for (int i = 0; i < count; ++i) {
            keys[i].nType = SOFTKEY_TEXT;
            keys[i].labelId = i;
        }
        bar.setSoftKeys(keys.data(), count);
    }
    // The key behind each position, -1 for none and M for "More", without pressing that.
    std::string shown() {
        std::string keys;
        for (int position = 0; position < 3; ++position) {
            int index = -1;
            bar.getSoftKeyAt(position, &index);
            keys += std::to_string(index) + " ";
        }
        return keys;
    }

    DisplayPicture display{MODELTYPE5341};
    CSoftkeyPanel bar{displayLayout(MODELTYPE5341, ScreenStyle::ordinary)};
};

TEST_F(SoftKeys, MorePagesThroughAllKeysAndBackToTheFirst) {
    give(6);
    EXPECT_EQ(shown(), "0 1 2 ");
    EXPECT_EQ(bar.getSoftKeyAt(3), SOFTKEY_MORE);
    EXPECT_EQ(shown(), "3 4 5 ");
    bar.getSoftKeyAt(3);
    EXPECT_EQ(shown(), "0 1 2 ");

    give(4);  // all fit
    int index = -1;
    EXPECT_EQ(bar.getSoftKeyAt(3, &index), SOFTKEY_TEXT);
    EXPECT_EQ(index, 3);
}

TEST_F(SoftKeys, TheLastOfSixteenStandsAlone) {
    give(20);
    for (int page = 0; page < 5; ++page)
        bar.getSoftKeyAt(3);
    EXPECT_EQ(shown(), "15 -1 -1 ");
    D_SOFTKEY record{.labelId = 99};
    EXPECT_EQ(bar.getSoftKeyAt(1, nullptr, &record), SOFTKEY_NONE);
    EXPECT_EQ(record.labelId, 99);
    EXPECT_EQ(bar.getSoftKeyAt(7), SOFTKEY_NONE);
    EXPECT_EQ(bar.getSoftKeyAt(-1), SOFTKEY_NONE);
    display.paint();
}

TEST_F(SoftKeys, KeysOfTheTextEntryOnlyWorkWhileTheyMeanSomething) {
    bar.setEditSoftKeySet(1);
    bar.setSoftKeyMode(true, 1, false);
    D_SOFTKEY own{.nType = SOFTKEY_TEXT};
    EXPECT_EQ(bar.setSoftKeys(&own, 1), -1);

    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_NONE);  // nothing to delete
    EXPECT_EQ(bar.getSoftKeyAt(1), SOFTKEY_NONE);  // nothing to save
    bar.setTextPresent(true);
    bar.setSoftKeyState(true, false, -1);
    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_BACKSPACE);
    EXPECT_EQ(bar.getSoftKeyAt(1), SOFTKEY_SAVE);

    bar.setEditSoftKeySet(4);  // the symbol picker, and back
    bar.setSoftKeyMode(true, 1, false);
    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_INSERT);
    bar.setEditSoftKeySet(-1);
    bar.setSoftKeyMode(true, 1, false);
    EXPECT_EQ(bar.getSoftKeyAt(0), SOFTKEY_BACKSPACE);
}

TEST(SoftKeyTemplates, AreLaidOutForTheDisplay) {
    D_SOFTKEY keys[6];
    const struct {
        int model, number, capacity, count;
    } cases[] = {
        {MODELTYPE5341, 4, 6, 1},   {MODELTYPE5311, 4, 6, 4},  // "Cancel" under the last position
        {MODELTYPE5341, 55, 6, 6},  {MODELTYPE5308, 55, 6, 6}, {MODELTYPE5341, 55, 4, 0},  // no room
        {MODELTYPE5341, 109, 6, 0}, {MODELTYPE5341, -1, 6, 0},
    };
    const int before = eModelType;
    for (const auto& expected : cases) {
        eModelType = expected.model;
        EXPECT_EQ(prepareSKTemplate(expected.number, keys, expected.capacity), expected.count) << expected.number;
    }
    eModelType = before;
}

}  // namespace
