/*
 * Checks that the DHCP site option, as shown over SNMP, has its passwords starred out.
 */
#include "manager/maint/snmp/leaves.h"

#include <gtest/gtest.h>

#include "manager/config/dhcp/dhcpLease.h"

namespace {

TEST(Leaves, ShowNoPasswordThatADhcpServerHasSent) {
    constexpr int32_t SITE_OPTION = 92;
    const struct {
        const char* sent;
        const char* shown;
    } CASES[] = {
        {"MCIPADD=10.1.1.1,10.1.1.2,MCPORT=1719", "MCIPADD=10.1.1.1,10.1.1.2,MCPORT=1719"},
        {"L2QVLAN=7,PROCPSWD=7", "L2QVLAN=7,PROCPSWD=******"},
        {"SNMPSTRING=two words", "SNMPSTRING=******"},
        {"L2QVLAN=7,SNMPSTRING=a=b", "L2QVLAN=7"},
    };
    // A starred value has six stars whatever its length. In the last row the second equals sign
    // makes the pair unreadable, so it is left out.
    for (const auto& [sent, shown] : CASES) {
        setDhcpLease(DhcpLease{.network = {.siteOption = sent}});
        EXPECT_STREQ(snmpValue(SITE_OPTION).value().c_str(), shown);
    }
    // The lease is global and must not reach other tests.
    setDhcpLease(std::nullopt);
}

}  // namespace
