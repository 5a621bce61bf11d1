#include "core/offered/text/wideFormat.h"

#include <gtest/gtest.h>

namespace {

template <typename... Arguments>
std::wstring format(const wchar_t* text, Arguments... arguments) {
    wchar_t out[64] = {};
    const int count = wfmtSprintf(out, text, arguments...);
    EXPECT_EQ(count, static_cast<int>(wcslen(out)));
    return out;
}

TEST(WideFormat, LaysOutNumbers) {
    EXPECT_EQ(format(L"%5d|%-5d|%05d|%*d", 42, 42, 42, -4, 42), L"   42|42   |00042|42  ");
    EXPECT_EQ(format(L"%+d|% d|%+ d|%05d", 7, 7, 7, -7), L"+7| 7|+7|-0007");
    EXPECT_EQ(format(L"%.3d|%.0d|%05.3d|%20.18d", 7, 0, 7, 1), L"007||  007|  000000000000000001");
    EXPECT_EQ(format(L"%#o|%#x|%#x|%#X|%08x", 8, 255, 0, 255, 0xAB), L"010|0xff|0|0XFF|000000ab");
    EXPECT_EQ(format(L"%lld|%hu|%ld", -1LL, 65537, LONG_MIN), L"-1|1|-9223372036854775808");
}

TEST(WideFormat, TakesWideTextsAndPrintsUnknownLettersThemselves) {
    EXPECT_EQ(format(L"%s|%.2s|%ls|%4c|%-4s|", static_cast<wchar_t*>(nullptr), L"abc", L"é", 'x', L"y"),
              L"(null)|ab|é|   x|y   |");
    EXPECT_EQ(format(L"100%% %f%"), L"100% f");
    EXPECT_EQ(wfmtSprintf(nullptr, L"x"), -1);
}

int formatInto(const WideSink& sink, const wchar_t* text, ...) {
    va_list arguments;
    va_start(arguments, text);
    const int count = wfmtEngine(text, arguments, sink);
    va_end(arguments);
    return count;
}

TEST(WideFormat, StopsWhenTheSinkIsFull) {
    int pieces = 0;
    formatInto([&](std::wstring_view) { return ++pieces; }, L"%s%s", L"a", L"b");
    EXPECT_EQ(pieces, 1);
}

}  // namespace
