#include "application/uimgr/services/pages/typedValue.h"

#include <gtest/gtest.h>

#include "core/keys/keyCodes.h"

namespace {

struct Typing {
    TypedValue value;
    std::string keys;  // a blank is a pause, "<" takes back the last character
    std::string text;
    bool isWhole;
    int refused = 0;
};

void PrintTo(const Typing& typing, std::ostream* out) {
    *out << typing.keys;
}

class TypedValues : public testing::TestWithParam<Typing> {};

TEST_P(TypedValues, FollowTheKeys) {
    const Typing& typing = GetParam();
    std::string text;
    int refused = 0;
    char last = ' ';
    for (const char key : typing.keys) {
        const int code = key == '*' ? KEY_Star : key == '#' ? KEY_Pound : KEY_NUM_0 + (key - '0');
        if (key == '<') {
            text.pop_back();
        } else if (key != ' ') {
            const auto typed = typing.value.afterKey(text, code, key == last);
            refused += !typed;
            text = typed.value_or(text);
        }
        last = key;
    }
    EXPECT_EQ(text, typing.text);
    EXPECT_EQ(typing.value.isWhole(text), typing.isWhole);
    EXPECT_EQ(refused, typing.refused);
}

constexpr TypedValue SITE = {TypedValue::number, 128, 254};
constexpr TypedValue VLAN = {TypedValue::number, 0, 4094};
constexpr TypedValue IPV4 = {TypedValue::ipv4Address};
constexpr TypedValue IPV6 = {TypedValue::ipv6Address};
constexpr TypedValue SERVER = {TypedValue::serverAddress};

INSTANTIATE_TEST_SUITE_P(Numbers, TypedValues,
                         testing::Values(Typing{SITE, "12", "12", false}, Typing{SITE, "1276", "127", false, 1},
                                         Typing{SITE, "253<4", "254", true}, Typing{VLAN, "", "", false},
                                         Typing{VLAN, "05", "5", true}, Typing{VLAN, "4095*#4", "4094", true, 3}));

INSTANTIATE_TEST_SUITE_P(
    Addresses, TypedValues,
    testing::Values(Typing{IPV4, "192*168*0*1", "192.168.0.1", true}, Typing{IPV4, "192*168*0*", "192.168.0.", false},
                    Typing{IPV4, "*07*256*1*", "0.7.25.1", true, 2}, Typing{IPV4, "1*2*3*4*", "1.2.3.4", true, 1},
                    Typing{IPV4, "12*<3", "123", false}, Typing{IPV4, "10**0*300", "10.0.0.30", true, 1}));

INSTANTIATE_TEST_SUITE_P(LongAddresses, TypedValues,
                         testing::Values(Typing{IPV6, "2001*3 3333*22*****1", "2001:3F:A:0:0:0:0:1", true},
                                         Typing{IPV6, "3333 3333 1", "FF", false, 1},
                                         Typing{SERVER, "10*1*1*1", "10.1.1.1", true},
                                         Typing{SERVER, "64*1*1*1", "64.1.1.1", true},
                                         Typing{SERVER, "2001*1", "2001:1", false}));

}  // namespace
