/*
 * Follows settings from the text of a DHCP option, through the checks on names and values, into
 * the data manager and on to what is kept for the next start. The tests feed in texts by
 * ProcDHCPvars(), ProcDHCP6vars() or IPTapplyVariable() and read the settings afterwards.
 * Settings, lease and switch policy are global, so the fixture resets them before each test and
 * gives the phone a temporary directory. Within a test the order of the calls matters, since later
 * texts meet what earlier ones have set.
 */
#include "manager/provisioning/dhcpOptionSettings.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "manager/data/dialPlan.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/applyVariable.h"
#include "manager/provisioning/keptSettings.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

class DhcpOptionSettings : public testing::Test {
protected:
    DhcpOptionSettings() {
        setPhoneRoot(m_root.path());
        settings().reset(0);
        setDhcpLease(DhcpLease{});
        releaseSwitchPolicy();
    }
    static CDataMgr& settings() { return *CDataMgr::getInstance(); }
    static std::string servers(DATA_TAG tag) { return settings().getValue_serverList(tag)->getDisplayText(); }

private:
    TemporaryRoot m_root;
};

TEST_F(DhcpOptionSettings, ATextIsReadUpToItsFirstFault) {
    // Names become capitals, and blanks outside quotes vanish. A comma begins a new pair only if a
    // name and an equals sign follow, so "1,2" stays one value. A second equals sign outside
    // quotes ends the reading and discards its pair, and a missing closing quote takes in the
    // rest. Names are cut to 31 characters and values to 255.
    struct {
        std::string text;
        std::vector<OptionPair> pairs;
    } const cases[] = {
        {R"(a=1,2,B="x y", c = 3 )", {{"A", "1,2"}, {"B", "x y"}, {"C", "3"}}},
        {R"(A="1=2,3",B=)", {{"A", "1=2,3"}, {"B", ""}}},
        {"lost,A=1 2", {{"A", "12"}}},
        {"A=1,B=2=3,C=4", {{"A", "1"}}},
        {R"(A="1,B=2)", {{"A", "1,B=2"}}},
        {std::string(40, 'n') + "=" + std::string(300, 'v'), {{std::string(31, 'N'), std::string(255, 'v')}}},
        {std::string(351, ' ') + "A=1", {}},
        {"A=1," + std::string(343, ' ') + "B=12", {{"A", "1"}, {"B", "12"}}},
        {"A=1," + std::string(343, ' ') + "B=12,C=3", {{"A", "1"}, {"B", "12"}}},
        {"A=1," + std::string(343, ' ') + "B=123", {{"A", "1"}}},
        {"A=1," + std::string(343, ' ') + "B=12,3", {{"A", "1"}}},
        {"=", {{"", ""}}},
        {"===", {}},
        {",,,", {}},
        {"", {}},
    };
    // The long rows show that 351 characters are read: 4 + 343 + 4 just reach the end of "B=12".
    // If the value goes on behind that, as in "B=123" or "B=12,3", the pair is dropped rather than
    // shortened.
    for (const auto& [text, pairs] : cases)
        EXPECT_EQ(readOptionPairs(text, "test"), pairs) << text;
}

// Only checks that the sanitizers report nothing.
TEST_F(DhcpOptionSettings, ATextMayBeCutOrDamagedAnywhere) {
    const std::string whole = R"(MCIPADD=10.1.1.1,10.1.1.2,L2Q=1,L2QVLAN=7,HTTPDIR="a b",VLANTEST=5)";
    // Tries each possible cut and, at each position, six characters that have a meaning in the
    // text or are unusual in it.
    for (size_t at = 0; at < whole.size(); ++at) {
        ProcDHCPvars(whole.substr(0, at));
        for (const char damage : {'=', ',', '"', ' ', '%', '\xff'})
            ProcDHCPvars(std::string(whole).replace(at, 1, 1, damage));
    }
}

TEST_F(DhcpOptionSettings, SetsOnlyWhatAServerMayAndWhatCanDoNoHarm) {
    // Empty entries are left out of the list, so two servers remain.
    ProcDHCPvars("MCIPADD=,10.1.1.1,,calls.example,,VLANTEST=5");
    ProcDHCPvars(R"(HTTPSRVR="10.1.1.3, files_1.example")");
    // One unfit entry discards the new list as a whole, and the servers set before remain.
    // Likewise VLANTEST stays 5, since 1000 is not accepted.
    ProcDHCPvars(R"(MCIPADD=10.2.2.2,`id`,DOMAIN="a b",NVPROCPSWD=1,VLANTEST=1000)");
    EXPECT_EQ(servers(eDATA_MCIPADD), "10.1.1.1,calls.example");
    EXPECT_EQ(servers(eDATA_HTTPSRVR), "10.1.1.3,files_1.example");
    EXPECT_EQ(setting<eDATA_DOMAIN>(), "");
    EXPECT_NE(setting<eDATA_NVPROCPSWD>(), "1");
    EXPECT_EQ(setting<eDATA_VLANTEST>(), 5);
    // The forbidden name is not just ignored but noted once, with DHCP as its origin.
    EXPECT_EQ(std::ranges::count(settings().badSettings(), BadSetting{"NVPROCPSWD", BadSetting::DHCP_OPTION}), 1);
}

TEST_F(DhcpOptionSettings, OnlyListsAreSplitAtCommas) {
    // A comma in an address of a page is part of it, whereas the two settings below hold several
    // values. Entries that are empty or blank are skipped.
    IPTapplyVariable("WMLHOME", "http://h/p?a=1,2", SET_BY_SETTINGS_FILE);
    EXPECT_EQ(setting<eDATA_WMLHOME>(), "http://h/p?a=1,2");
    IPTapplyVariable("NVDIALFEATURESSET", "13,14", SET_BY_SETTINGS_FILE);
    EXPECT_EQ(setting<eDATA_NVDIALFEATURESSET>(), (SettingArray{13, 14}));
    IPTapplyVariable("HTTPSRVR", ",10.1.1.3,,files.example, ,", SET_BY_SETTINGS_FILE);
    EXPECT_EQ(servers(eDATA_HTTPSRVR), "10.1.1.3,files.example");
}

TEST_F(DhcpOptionSettings, TheSwitchHasTheLastWordOnTheVlan) {
    ProcDHCPvars("L2QVLAN=5");
    EXPECT_EQ(configuredVlan(), 5);
    setSetting<eDATA_L2QSTAT>(1);
    // In this state a VLAN of 0 does not replace the 5 that was set before.
    ProcDHCPvars("L2QVLAN=0");
    EXPECT_EQ(configuredVlan(), 5);
    // Once the switch has named VLAN 7, a later DHCP text cannot change it.
    applySwitchPolicy({.voice = {{.vlan = 7}}});
    ProcDHCPvars("L2Q=2,L2QVLAN=5");
    EXPECT_EQ(configuredVlan(), 7);
}

TEST_F(DhcpOptionSettings, DhcpV6OnlyAddsUnlessItIsPreferred) {
    const std::string ofV6 = "MCIPADD=2001:db8::1,HTTPSRVR=2001:db8::2";
    setSetting<eDATA_NVDHCPPREF>(4);
    // DHCPv4 has brought no settings, and with preference 4 those of DHCPv6 are then not used
    // either.
    ProcDHCPvars("");
    ProcDHCP6vars(ofV6);
    EXPECT_EQ(servers(eDATA_HTTPSRVR), "0.0.0.0");
    ProcDHCPvars("MCIPADD=10.1.1.1");
    // Now DHCPv6 fills in the file server, which DHCPv4 left out, but does not touch the call
    // server. With preference 6 it replaces that too.
    ProcDHCP6vars(ofV6);
    EXPECT_EQ(servers(eDATA_MCIPADD) + " " + servers(eDATA_HTTPSRVR), "10.1.1.1 2001:db8::2");
    setSetting<eDATA_NVDHCPPREF>(6);
    ProcDHCP6vars(ofV6);
    EXPECT_EQ(servers(eDATA_MCIPADD), "2001:db8::1");
}

TEST_F(DhcpOptionSettings, ValuesOfEveryKindAreKept) {
    ProcDHCPvars("DOMAIN=example.com,DNSSRVR=10.0.0.3,10.0.0.4");
    setSetting<eDATA_DSCPAUD>(44);
    setSetting<eDATA_DIALFEATURES>({13, 14});
    setting<eDATA_TPSLIST>().setFromString("push.example");
    // Complaints about values that do not fit go to the standard output, so it must stay empty.
    testing::internal::CaptureStdout();
    setValueSavingInNVM();
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "") << "every setting fits into its second one";
    EXPECT_EQ(setting<eDATA_NVDOMAINSET>(), "example.com");
    // Of the two DNS servers only the first is kept.
    EXPECT_EQ(settingAsText(eDATA_NVDNSSRVRSET), "10.0.0.3");
    EXPECT_EQ(setting<eDATA_NVDSCPAUDSET>(), 44);
    EXPECT_TRUE(setting<eDATA_NVTPSLISTSET>().ends_with("push.example"));
    SettingArray features{};
    settings().getValue_intArray(eDATA_NVDIALFEATURESSET, features);
    EXPECT_EQ(features, (SettingArray{13, 14}));
}

TEST_F(DhcpOptionSettings, WhatIsKeptServesAStartThatDoesNotSetIt) {
    // Nothing has been kept so far, so this call must leave the default alone.
    useKeptSettings();
    EXPECT_EQ(setting<eDATA_CLDISPCONTENT>(), 1) << "a new phone has nothing but its defaults";
    setSetting<eDATA_CLDISPCONTENT>(0);
    setSetting<eDATA_OPSTAT>(101);
    setSetting<eDATA_DSCPAUD>(44);
    setSetting<eDATA_MSGNUM>("77");
    setSetting<eDATA_DIALFEATURES>({13, 14});
    setting<eDATA_MCIPADD>().setFromString("calls.example");
    setting<eDATA_TPSLIST>().setFromString("push.example");
    setValueSavingInNVM();

    // Of two values for one name the later counts. DSCPAUD and HTTPDIR are here to show that
    // stored script values do not replace a setting made at this start, nor bring back just any
    // setting.
    storeScripts({{"PHNEMERGNUM", "911"}, {"PHNEMERGNUM", "112"}, {"PHNOL", "0"}, {"DSCPAUD", "1"}, {"HTTPDIR", "x"}});

    // Plays a new start: defaults first, then what the start itself sets, and the kept values
    // last. They fill gaps only, so DSCPAUD stays 40 and does not return to 44.
    settings().loadDefaults();
    setSetting<eDATA_DSCPAUD>(40);
    useKeptSettings();
    EXPECT_EQ(setting<eDATA_PHNEMERGNUM>(), "112") << "which has no second setting";
    EXPECT_EQ(dialPlanRecord().outsideLine, "0");
    EXPECT_EQ(setting<eDATA_HTTPDIR>(), "");
    EXPECT_EQ(setting<eDATA_OPSTAT>(), 5);
    EXPECT_EQ(setting<eDATA_CLDISPCONTENT>(), 0);
    EXPECT_EQ(setting<eDATA_DSCPAUD>(), 40);
    EXPECT_EQ(setting<eDATA_MSGNUM>(), "77");
    EXPECT_EQ(setting<eDATA_DIALFEATURES>(), (SettingArray{13, 14}));
    // Only the end is compared, since the lists may have other servers in front.
    EXPECT_TRUE(servers(eDATA_MCIPADD).ends_with("calls.example"));
    EXPECT_TRUE(servers(eDATA_TPSLIST).ends_with("push.example"));
}

}  // namespace
