/*
 * Checks small helpers for char strings: trimming in place, a search limited by a count, copying
 * with fewer spaces, and reversing tokens. The expected texts fix their behaviour at the edges,
 * such as empty or blank input.
 */
#include "core/offered/text/narrowText.h"

#include <gtest/gtest.h>

#include <cstring>
#include <string>

namespace {

TEST(NarrowText, TrimsInPlaceButLeavesWhiteSpaceAlone) {
    const struct {
        const char *source, *left, *right;
    } cases[] = {{" \t a b \n", "a b \n", " \t a b"}, {"ab", "ab", "ab"}, {"  ", "  ", "  "}, {"", "", ""}};
    // A text of nothing but spaces is left as it is by both functions, not emptied.
    for (const auto& each : cases) {
        char text[16];
        strcpy(text, each.source);
        strtrim_left(text, static_cast<int>(strlen(text)));
        EXPECT_STREQ(text, each.left);
        strcpy(text, each.source);
        strtrim_right(text, static_cast<int>(strlen(text)));
        EXPECT_STREQ(text, each.right);
    }
}

TEST(NarrowText, FindsOnlyWhatLiesWhollyWithinTheCount) {
    const char* text = "abcd";
    // The match would take up characters 2 and 3, but a count of 3 ends after character 2. A count
    // beyond the end stops at the terminator.
    EXPECT_EQ(strnstr(text, "cd", 3), nullptr);
    EXPECT_EQ(strnstr(text, "cd", 9), text + 2);
    EXPECT_EQ(strnstr(text, "", 0), text);
}

TEST(NarrowText, CopiesWithoutSuperfluousSpaces) {
    char out[16];
    // The space and the tab at the front count as one run and become one space.
    strcollapse_spaces_n(" \ta  b ", out, 7);
    EXPECT_STREQ(out, " a b ");
    strremove_spaces(" \ta  b ", out, 7);
    EXPECT_STREQ(out, "ab");
}

TEST(NarrowText, ReversesTokens) {
    char text[] = "10.20";
    char out[16] = {};
    // The characters are reversed within each token while the tokens keep their order, and a
    // separator follows the last one too.
    EXPECT_STREQ(strReverseTokens(text, ".", out), "01.02.");
}

}  // namespace
