#include "manager/config/dhcp/dhcpInform.h"

#include <gtest/gtest.h>

namespace {

using namespace std::string_literals;

constexpr uint32_t TRANSACTION = 0x01020304;
const std::string HEADER = "\2\1\6\0\1\2\3\4"s + std::string(228, '\0') + "\x63\x82\x53\x63";
const std::string ACKNOWLEDGE = HEADER + "\x35\1\5";

std::optional<DhcpInformation> read(const std::string& message, uint32_t transaction = TRANSACTION) {
    return readDhcpInformation(std::vector<uint8_t>(message.begin(), message.end()), transaction, 242);
}

TEST(DhcpInform, anAnswerIsReadAsFarAsItMakesSense) {
    const DhcpInformation nothing;
    struct {
        const char* what;
        std::string message;
        std::optional<DhcpInformation> expected;
    } const cases[] = {
        {"both options", ACKNOWLEDGE + "\0\xf2\3A=1\x2b\3B=2\xff"s, {{"A=1", "B=2"}}},
        {"in two parts",
         ACKNOWLEDGE + "\xf2\2A=\xf2\1"
                       "1",
         {{"A=1", ""}}},
        {"behind the end", ACKNOWLEDGE + "\xff\xf2\3A=1", nothing},
        {"longer than the message", ACKNOWLEDGE + "\xf2\4A=1", nothing},
        {"without a length", ACKNOWLEDGE + "\xf2", nothing},
        {"a line end", ACKNOWLEDGE + "\xf2\4A=\n1", {{"A=1", ""}}},
        {"a refusal", HEADER + "\x35\1\6", {}},
        {"no options", HEADER, {}},
        {"cut", HEADER.substr(0, 239), {}},
        {"a question", "\1" + ACKNOWLEDGE.substr(1), {}},
        {"empty", "", {}},
    };
    for (const auto& [what, message, expected] : cases)
        EXPECT_EQ(read(message), expected) << what;
    EXPECT_FALSE(read(ACKNOWLEDGE, TRANSACTION + 1));
}

}  // namespace
