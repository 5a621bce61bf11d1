/*
 * Checks that the SNMP agent's configuration names the community once for each manager, and not at
 * all if the community is unfit.
 */
#include "manager/maint/snmp/agentConfiguration.h"

#include <gmock/gmock.h>

namespace {

using testing::HasSubstr;
using testing::Not;

std::string fileFor(const std::string& community) {
    // The highest octet of an address comes first, so 0x0a010102 is written as 10.1.1.2.
    return agentConfiguration({.model = "5311D01A", .community = community, .managers = {0x0a010101, 0x0a010102}});
}

// The call server sets the community, which is written to the agent's configuration file.
TEST(AgentConfiguration, AdmitsOnlyTheManagersAndTakesNoFurtherLines) {
    EXPECT_THAT(fileFor("watchers"), HasSubstr("\nrocommunity watchers 10.1.1.1\nrocommunity watchers 10.1.1.2\n"));
    EXPECT_THAT(fileFor("watchers"), HasSubstr(".1.69.5.2\n"));
    // The second line in "x\nrwcommunity x" would become a directive of its own. The last text has
    // 33 characters.
    for (const char* community :
         {"", "two words", "x\nrwcommunity x", "a#b", "\"a\"", "123456789012345678901234567890123"})
        EXPECT_THAT(fileFor(community), Not(HasSubstr("community"))) << community;
}

}  // namespace
