/*
 * Feeds typed keys one at a time to a TypedValue and checks the text, whether it is complete and
 * how many keys were refused. Each row of CASES gives the value, the keys and the outcome, and
 * follow plays the row, leaving the text as it is when a key is refused.
 */
#include "application/uimgr/services/pages/typedValue.h"

#include <gtest/gtest.h>

#include "core/keys/keyCodes.h"

namespace {

struct Typing {
    TypedValue value;
    std::string keys;  // a space is a pause, "<" deletes the last character
    std::string text;
    bool isComplete;
    int refused = 0;
};

void follow(const Typing& typing) {
    SCOPED_TRACE(typing.keys);
    std::string text;
    int refused = 0;
    // Starts as a pause, so the first key never counts as a repeat.
    char last = ' ';
    for (const char key : typing.keys) {
        const int code = key == '*' ? KEY_Star : key == '#' ? KEY_Pound : KEY_NUM_0 + (key - '0');
        if (key == '<') {
            text.pop_back();
        } else if (key != ' ') {
            // A repeated key goes on to its next character, so 3333 becomes F. After a pause the
            // same key begins a new one: "3 3333" gives 3F.
            const auto typed = typing.value.afterKey(text, code, key == last);
            refused += !typed;
            text = typed.value_or(text);
        }
        last = key;
    }
    EXPECT_EQ(text, typing.text);
    EXPECT_EQ(typing.value.isComplete(text), typing.isComplete);
    EXPECT_EQ(refused, typing.refused);
}

constexpr TypedValue SITE = {TypedValue::number, 128, 254};
constexpr TypedValue VLAN = {TypedValue::number, 0, 4094};
constexpr TypedValue IPV4 = {TypedValue::ipv4Address};
constexpr TypedValue IPV6 = {TypedValue::ipv6Address};
// The first part decides the kind of address: 64 leads to dots, whereas 2001 and 0064 lead to
// colons.
constexpr TypedValue SERVER = {TypedValue::serverAddress};

// clang-format off: one row per line
const Typing CASES[] = {
    {SITE, "12", "12", false},
    {SITE, "1276", "127", false, 1},
    {SITE, "253<4", "254", true},
    {VLAN, "", "", false},
    {VLAN, "05", "5", true},
    {VLAN, "4095*#4", "4094", true, 3},
    {IPV4, "192*168*0*1", "192.168.0.1", true},
    {IPV4, "192*168*0*", "192.168.0.", false},
    {IPV4, "*07*256*1*", "0.7.25.1", true, 2},
    {IPV4, "1*2*3*4*", "1.2.3.4", true, 1},
    {IPV4, "12*<3", "123", false},
    {IPV4, "10**0*300", "10.0.0.30", true, 1},
    {IPV6, "2001*3 3333*22*****1", "2001:3F:A:0:0:0:0:1", true},
    {IPV6, "3333 3333 1", "FF", false, 1},
    {SERVER, "10*1*1*1", "10.1.1.1", true},
    {SERVER, "64*1*1*1", "64.1.1.1", true},
    {SERVER, "2001*1", "2001:1", false},
    {SERVER, "0064*1", "0064:1", false},
};
// clang-format on

TEST(TypedValue, FollowsTheKeys) {
    for (const Typing& typing : CASES)
        follow(typing);
}

}  // namespace
