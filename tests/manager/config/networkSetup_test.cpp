#include "manager/config/network/networkSetup.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/net/ipMode.h"
#include "core/process/FastMode.h"
#include "manager/config/network/adoptAttach.h"
#include "manager/config/network/ipModeChoice.h"
#include "manager/config/network/leaseSettings.h"
#include "manager/config/network/savedSettings.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/settingAnswers.h"
#include "platform/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

using testing::ElementsAre;

class NetworkSetup : public testing::Test {
protected:
    NetworkSetup() {
        setPhoneRoot(root.path());
        std::filesystem::create_directories(root.path() / "tmp");
        settings.init();
    }

    TemporaryRoot root;
    CDataMgr& settings = *CDataMgr::getInstance();
};

TEST_F(NetworkSetup, EndsWithTheFirstStepThatAsksForMore) {
    static int stepsDone;
    stepsDone = 0;
    const auto succeeds = [] { return ++stepsDone, NetSetupResult::done; };
    const NetSetupStep steps[] = {{"first", succeeds},
                                  {"not built", nullptr},
                                  {"second", succeeds},
                                  {"new VLAN", [] { return NetSetupResult::softReset; }},
                                  {"never", succeeds}};
    EXPECT_EQ(runNetworkSteps(steps), NetSetupResult::softReset);
    EXPECT_EQ(stepsDone, 2);
}

TEST_F(NetworkSetup, TheGuestTakesTheAddressOfTheMachine) {
    AdoptAttach attachment;
    int leases = 0;
    const auto count = [&](NetEvent event) { leases += event == NetEvent::Leased; };
    ASSERT_TRUE(attachment.acquire(count));
    EXPECT_TRUE(attachment.acquire(count));
    EXPECT_EQ(leases, 1);
    storeLease(attachment.lease().value());
    EXPECT_EQ(settings.getValue_str(eDATA_IPADD), "127.0.0.1");
    EXPECT_EQ(settings.getValue_str(eDATA_NETMASK), "255.0.0.0");
    attachment.release();
    EXPECT_FALSE(attachment.lease());
}

TEST_F(NetworkSetup, WhatTheNetworkDoesNotSayStaysAsItIsSet) {
    storeLease({.address = 0x0a000002,
                .netmask = 0xffffff00,
                .routers = {"10.0.0.1"},
                .nameServers = {"10.0.0.3", "10.0.0.4"},
                .domain = "example.com"});
    storeLease({.address = 0x0a000005, .netmask = 0xffffff00});
    EXPECT_EQ(settings.getValue_str(eDATA_IPADD), "10.0.0.5");
    EXPECT_THAT(nameServersInUse().addresses, ElementsAre("10.0.0.3", "10.0.0.4"));
    EXPECT_EQ(nameServersInUse().domain, "example.com");
}

TEST_F(NetworkSetup, SettingsChooseTheVersionsOfIp) {
    constexpr struct { int speaksIPv6, asked, mode; } CASES[] = {{0, 1, 1}, {0, 3, 1}, {1, 1, 1}, {1, 2, 2}, {1, 3, 3}};
    for (const auto& [speaksIPv6, asked, mode] : CASES) {
        settings.setValue_int(eDATA_NVIPV6STAT, speaksIPv6, SET_BY_APP);
        settings.setValue_int(eDATA_NVDHCPSTAT, asked, SET_BY_APP);
        decideTheModeOfOperation();
        EXPECT_EQ(stackConfiguredTo, mode) << speaksIPv6 << " " << asked;
    }
    stackConfiguredTo = IP_MODE_IPV4;
}

TEST_F(NetworkSetup, AFastStartSetsWhatTheLastDownloadHasSet) {
    FastMode& mode = FastMode::getInstance();
    ASSERT_TRUE(mode.OpenSettingsBackupFile(true));
    EXPECT_TRUE(mode.ProcSET2Backup("DOMAIN", "old.example.com"));
    EXPECT_TRUE(mode.ProcSET2Backup("DOMAIN", "new.example.com"));
    EXPECT_TRUE(mode.ProcSET2Backup("NOSUCHSETTING", "1 2"));
    EXPECT_TRUE(mode.ProcSET2Backup("VLANTEST", "90"));
    mode.CloseSettingsBackupFile();

    settings.setValue_str(eDATA_DOMAIN, "", SET_BY_APP);
    replaySavedSettings();
    EXPECT_EQ(settings.getValue_str(eDATA_DOMAIN), "") << "an ordinary start waits for the download";

    const char* arguments[] = {"phone", "-fast"};
    mode.parseArgs(2, arguments);
    replaySavedSettings();
    EXPECT_EQ(settings.getValue_str(eDATA_DOMAIN), "new.example.com");
    EXPECT_EQ(settings.getValue_ushort(eDATA_VLANTEST), 90);
}

}  // namespace
