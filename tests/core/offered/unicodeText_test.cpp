#include "core/offered/text/unicodeText.h"

#include <gtest/gtest.h>

#include <string>

namespace {

using Text = std::u16string;

TEST(UnicodeText, CopiesFillAndTerminateAsTheirNamesSay) {
    UNICODE_CHAR buffer[8];
    const auto content = [&] { return Text(buffer, 8); };

    ustrset(buffer, u'#', 8);
    ustrlcpy(buffer, u"abcdef", 4);
    EXPECT_EQ(content(), Text(u"abc\0####", 8));
    ustrset(buffer, u'#', 8);
    ustrlcpy(buffer, u"ab", 6);
    EXPECT_EQ(content(), Text(u"ab\0\0\0\0##", 8));
    ustrset(buffer, u'#', 8);
    ustrncpy(buffer, u"abc", 3);
    EXPECT_EQ(content(), Text(u"abc#####", 8));
    ustrcpy(buffer, u"ab");
    ustrncat(buffer, u"cdef", 2);
    EXPECT_EQ(content(), Text(u"abcd\0###", 8));
}

TEST(UnicodeText, ComparesUnitsAsUnsigned) {
    EXPECT_EQ(ustrcmp(u"a\uFFFD", u"aa"), 0xFFFD - 'a');
    EXPECT_EQ(ustrcmp(u"a", u"ab"), -'b');
    EXPECT_EQ(ustrncmp(u"abx", u"aby", 2), 0);
    EXPECT_EQ(ustrncmp(u"a", u"a", 9), 0);
}

TEST(UnicodeText, SearchesStopWhereTheyShould) {
    const UNICODE_CHAR text[] = u"abca";
    EXPECT_EQ(ustrchr(text, 0), text + 4);
    EXPECT_EQ(ustrrchr(text, 'a'), text + 3);
    EXPECT_EQ(ustrrchr(text, 0), nullptr);
    EXPECT_EQ(ustrnchr(text, 'c', 2), nullptr);
    EXPECT_EQ(ustrnchr(text, 'c', 3), text + 2);
    EXPECT_EQ(ustrnchr(text + 4, 0, 1), nullptr);
    const UNICODE_CHAR gap[] = u"a\0b";
    EXPECT_EQ(ustrnchr(gap, 'b', 3), nullptr);
    EXPECT_EQ(ustrnchr2(gap, 'b', 3), gap + 2);
    EXPECT_EQ(ustrstr(text, u""), text);
    EXPECT_EQ(ustrstr(u"", u""), nullptr);
    EXPECT_EQ(ustrstr(text, u"ca"), text + 2);
}

TEST(UnicodeText, SplitsIntoTokens) {
    UNICODE_CHAR text[] = u"  a,b";
    UNICODE_CHAR* rest = nullptr;
    EXPECT_EQ(Text(ustrtok_r(text, u" ,", &rest)), u"a");
    EXPECT_EQ(Text(ustrtok_r(nullptr, u" ,", &rest)), u"b");
    EXPECT_EQ(ustrtok_r(nullptr, u" ,", &rest), nullptr);
}

TEST(UnicodeText, DecodesUtf8Leniently) {
    const struct {
        std::string source;
        Text expected;
    } cases[] = {
        {"A\tB\nC\x01", u"A B C"},         {"\xC3\xA9\xE2\x82\xAC", u"\u00E9\u20AC"},
        {"a\xF0\x9F\x98\x80z", u"az"},                           // outside the BMP
        {std::string("ab\0c", 4), u"abc"}, {"a\xE2\x82", u"a"},  // truncated
    };
    for (const auto& each : cases) {
        // The address sanitizer reports reads beyond the end.
        const auto exact = std::make_unique<char[]>(each.source.size());
        each.source.copy(exact.get(), each.source.size());
        UNICODE_CHAR out[16];
        utf8n_to_ustr(exact.get(), out, static_cast<int>(each.source.size()));
        EXPECT_EQ(Text(out), each.expected);
    }
}

TEST(UnicodeText, NarrowsAndWidensByValue) {
    UNICODE_CHAR wide[4];
    ascii_to_ustr("\xE9", wide);
    EXPECT_EQ(Text(wide), u"\u00E9");
    char narrow[4];
    ustr_to_ascii(u"\u20AC", narrow);
    EXPECT_STREQ(narrow, "\xAC");
    EXPECT_EQ(ustr_to_ascii_n(u"abcdef", narrow, 4), narrow + 3);
    EXPECT_STREQ(narrow, "abc");
}

TEST(UnicodeText, CollapsesSpacesAcrossCalls) {
    UNICODE_CHAR out[16] = u"old";
    ustr_collapse_spaces(u"  a   b  ", out);
    EXPECT_EQ(Text(out), u"a b");
    ustr_collapse_spaces(u" ", out);
    EXPECT_EQ(Text(out), u" ");
    ustrcpy(out, u"old");
    ustr_collapse_spaces(u" ", out);
    EXPECT_EQ(Text(out), u"old");
    ustr_collapse_spaces(u"  ", out);
    EXPECT_EQ(Text(out), u"");
}

TEST(UnicodeText, PrintsWhatIsNoPlainCharacterAsHex) {
    testing::internal::CaptureStdout();
    ustr_fprint(u"A\u00E9\u0001", stdout);
    std::fflush(stdout);
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "~A[00E9][0001]~\n");
}

}  // namespace
