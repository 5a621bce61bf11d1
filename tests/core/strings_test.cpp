#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/text/hexNumber.h"
#include "core/text/stringA.h"
#include "core/text/stringW.h"

using Utils::CStringA;
using Utils::CStringW;

namespace {

TEST(Strings, TakePartsOfThemselves) {
    CStringA text("abc");
    text.Assign(text.c_str() + 1);
    EXPECT_EQ(text, "bc");
    text += text.c_str();
    EXPECT_EQ(text, "bcbc");
    text.Replace("b", text.c_str());
    EXPECT_EQ(text, "bcbccbcbcc");
    text.Format("<%s>", text.c_str());
    EXPECT_EQ(text, "<bcbccbcbcc>");
    CStringW wide(L"abc");
    wide.Assign(wide.c_str() + 1).Append(wide).Assign(wide);
    EXPECT_TRUE(wide.Equals(CStringW().Assign("bcbc")));
}

TEST(Strings, CutOutParts) {
    const CStringA text("abcdef");
    EXPECT_EQ(text.Mid(2, 3), "cde");
    EXPECT_EQ(text.Mid(-1, 2), "ab");
    EXPECT_EQ(text.Mid(4, 10), "ef");
    EXPECT_EQ(text.Mid(6, 1), "");
    EXPECT_EQ(text.Mid(7u), "");
    EXPECT_EQ(text.Before("cd") + text.After("cd"), "abef");
    EXPECT_EQ(text.After("x"), "");
    EXPECT_EQ(text.GetAt(-1), 0);
    EXPECT_EQ(text.GetAt(6), 0);

    CStringA part;
    EXPECT_EQ(text.ReadUntil(1, 'd', part), 4);
    EXPECT_EQ(part, "bc");
    EXPECT_EQ(text.ReadUntil(4, 'd', part), -1);
    EXPECT_EQ(part, "ef");
}

TEST(Strings, FindWhatStandsBetweenTwoCharacters) {
    for (const auto& [text, expected] : {std::pair{"x[ab]y", "ab"}, {"x[]y", ""}, {"]x[ab", ""}, {"", ""}})
        EXPECT_EQ(CStringA(text).Between('[', ']'), expected);
    EXPECT_EQ(CStringW(L"|a|").ExtractBetween('|', '|'), L"a");
}

TEST(Strings, ChangeInPlace) {
    CStringA path("/$MACADDR.txt");
    path.Replace("$MACADDR", "00:1b:4f").Replace(":", "");
    EXPECT_EQ(path, "/001b4f.txt");
    EXPECT_EQ(path.Replace("", "x"), "/001b4f.txt");
    EXPECT_EQ(CStringA(" \t ab c \r\n").Trim(), "ab c");
    EXPECT_EQ(CStringA("\xE9 ").Trim(), "\xE9");
    EXPECT_EQ(CStringW(L" \t").Trim(), L"");
    EXPECT_EQ(CStringW(L"aé€").MakeUpper(), L"Aé€");
}

TEST(Strings, KnowNumbers) {
    for (const char* number : {"123", "-1.5", "1.2.3"})
        EXPECT_TRUE(CStringA(number).IsNumeric()) << number;
    for (const char* other : {"", "-", "1.", ".5", "1a", "1-"})
        EXPECT_FALSE(CStringA(other).IsNumeric()) << other;
    EXPECT_EQ(CStringA("12x").ToInt(), -1);
    EXPECT_EQ(CStringW(L"-12").ToInt(), -12);
    EXPECT_EQ(CStringA("4294967297").ToInt(), INT_MAX);
    EXPECT_EQ(CStringW(L"-4294967297").ToInt(), INT_MIN);
    EXPECT_EQ(CStringW(-2147483647 - 1), L"-2147483648");
    EXPECT_EQ(CStringW(255, true), L"0xff");
    EXPECT_EQ(CStringW(1.25, 1), L"1.2");
}

TEST(Strings, FormatTextsOfAnyLength) {
    const std::string text(20000, 'x');
    EXPECT_EQ(CStringA().Format("%s", text.c_str()).GetLength(), 20000);
    EXPECT_EQ(CStringW().Format(L"%s%ls", text.c_str(), L"é").GetLength(), 20001);
}

TEST(Strings, ConvertBetweenNarrowAndWide) {
    EXPECT_EQ(CStringW::FromUtf8("C\xC3\xA9"), L"Cé");
    EXPECT_EQ(CStringW::FromUtf8("C\xE9"), L"Cé");
    EXPECT_EQ(CStringW::FromNarrow(static_cast<const char*>(nullptr)), L"");
    EXPECT_EQ(CStringA::FromWide(L"aé€b"),
              "a\xE9"
              "b");
}

TEST(Strings, HoldHexadecimalListsAsFarAsTheyGo) {
    uint32_t values[4] = {9, 9, 9, 9};
    CStringW(L" 1F  ffffffff 0x10 ").ParseHexList(values);
    EXPECT_THAT(values, testing::ElementsAre(0x1F, 0xFFFFFFFF, 0x10, 9));
}

TEST(HexNumber, ReadsHexadecimalDigitsOnly) {
    EXPECT_EQ(hex_to_int("0x1F"), 31);
    EXPECT_EQ(hex_to_int("9ABCDEF01"), static_cast<int>(0xABCDEF01));
    EXPECT_EQ(hex_to_int(nullptr), 0);
}

}  // namespace
