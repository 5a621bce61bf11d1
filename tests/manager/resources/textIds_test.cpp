#include "manager/resources/texts/textIds.h"

#include <gtest/gtest.h>

#include <string>

TEST(TextIds, TextsAndKeysByIdAndNothingForOthers) {
    EXPECT_EQ(std::u16string(englishText(TEXT_PHONE)), u"Phone");
    EXPECT_EQ(std::u16string(englishText(401)), u"Press ◄► for Feature List.");
    EXPECT_EQ(std::u16string(englishText(SK_NULL)), u"");
    EXPECT_STREQ(textSymbol(0), "NAME_IN_NATIV");
    EXPECT_STREQ(textSymbol(TEXT_ID_COUNT - 1), "TEXT_AMPLIFIED");
    for (int id : {-1, 23, TEXT_ID_COUNT})
        EXPECT_EQ(englishText(id), nullptr) << id;
}
