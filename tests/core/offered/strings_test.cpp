#include <gtest/gtest.h>

#include "core/offered/text/heapString.h"
#include "core/offered/text/stringTokenizer.h"

namespace {

TEST(StringTokenizer, SplitsAtTheWholeSeparatorAndDropsEmptyTokens) {
    CStringTokenizer tokens(L",a,,b,", L",");
    EXPECT_EQ(tokens.GetText(), L"a,b");
    tokens.Set(L"c", L",");
    EXPECT_EQ(tokens.GetText(), L"a,b,c");
    EXPECT_EQ(CStringTokenizer(L"a:b: c", L": ").GetToken(0), L"a:b");
    EXPECT_EQ(CStringTokenizer(L"", L"").GetCount(), 1u);
    EXPECT_EQ(tokens.GetToken(9), L"");
    EXPECT_FALSE(tokens.RemoveToken(9));
}

TEST(StringTokenizer, MatchesTokensWithinAText) {
    const CStringTokenizer tokens(L"ab,cd", L",");
    EXPECT_TRUE(tokens.Match(L"abc", CStringTokenizer::MATCH_START));
    EXPECT_FALSE(tokens.Match(L"a", CStringTokenizer::MATCH_START));
    EXPECT_TRUE(tokens.Match(L"xcd", CStringTokenizer::MATCH_END));
    EXPECT_FALSE(tokens.Match(L"xcd", CStringTokenizer::MATCH_WHOLE));
}

TEST(SmallString, TakesAPartOfItself) {
    CString text("abc");
    text.Copy(text.GetBuffer() + 1);
    EXPECT_EQ(text, "bc");
}

TEST(SmallString, RefusesTextsBeyondItsLimit) {
    const std::string longest(CString::MAX_LENGTH, 'x');
    CString text(longest.c_str());
    text.Append("y");
    EXPECT_EQ(text, longest.c_str());
    text.Copy((longest + "y").c_str());
    EXPECT_TRUE(text.IsEmpty());
    EXPECT_TRUE(text.Compare(nullptr));
}

}  // namespace
