#include "manager/config/network/networkSetup.h"

#include <gtest/gtest.h>

#include "core/locks/bootSemaphores.h"
#include "core/net/ipMode.h"
#include "core/process/fastMode.h"
#include "manager/config/dhcp/softResets.h"
#include "manager/config/network/ipModeChoice.h"
#include "manager/config/network/savedSettings.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/data/settingBindings.h"
#include "manager/provisioning/applyVariable.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

namespace {

int stepsDone = 0;

NetSetupResult succeeds() {
    ++stepsDone;
    return NetSetupResult::done;
}

class NetworkSetup : public testing::Test {
protected:
    NetworkSetup() {
        setPhoneRoot(root.path());
        std::filesystem::create_directories(root.path() / "tmp");
        std::filesystem::create_directories(root.path() / "VelorDir/nvdata");
        settings.init();
        clearSoftResets();
        stepsDone = 0;
    }

    TemporaryRoot root;
    CDataMgr& settings = *CDataMgr::getInstance();
};

TEST_F(NetworkSetup, EndsWithAStepThatFailsAndLetsOthersShowTheirScreens) {
    makeBootSemaphores();
    const NetSetupStep steps[] = {{"first", succeeds},
                                  {"second", succeeds},
                                  {"certificate", [] { return NetSetupResult::failed; }},
                                  {"never", succeeds}};
    EXPECT_EQ(IPTnetSet(steps), NetSetupResult::failed);
    EXPECT_EQ(stepsDone, 2);
    EXPECT_EQ(semTake(bootSemaphores.networkScreensOver, NO_WAIT), 0);
}

TEST_F(NetworkSetup, AServerThatAlwaysAsksForAResetGetsThirtyAndOneRestart) {
    const NetSetupStep steps[] = {{"download", [] { return ++stepsDone, NetSetupResult::softReset; }},
                                  {"last", succeeds}};
    EXPECT_EQ(IPTnetSet(steps), NetSetupResult::restart);
    EXPECT_EQ(std::exchange(stepsDone, 0), 31);

    // After the restart, only the file remains.
    const auto file = root.path() / "VelorDir/nvdata/softResets", aside = root.path() / "aside";
    std::filesystem::rename(file, aside);
    clearSoftResets();
    std::filesystem::rename(aside, file);
    EXPECT_EQ(IPTnetSet(steps), NetSetupResult::done);
    EXPECT_EQ(std::exchange(stepsDone, 0), 2);

    clearSoftResets();
    EXPECT_EQ(IPTnetSet(steps), NetSetupResult::restart);
    EXPECT_EQ(stepsDone, 31);
}

TEST_F(NetworkSetup, WaitsForAsLongAsItTakesForWhoeverIsNotThereYet) {
    const NetSetupStep steps[] = {
        {"responder", [] { return ++stepsDone < 100 ? NetSetupResult::tryAgain : NetSetupResult::done; }}};
    EXPECT_EQ(IPTnetSet(steps), NetSetupResult::done);
    EXPECT_EQ(stepsDone, 100);
}

TEST_F(NetworkSetup, AScriptThatRunsAgainFillsItsListsOnlyOnce) {
    const NetSetupStep steps[] = {{"download", [] {
                                       IPTapplyVariable("IDLEFEATURES", "1000,26,27", SET_BY_SETTINGS_FILE);
                                       return ++stepsDone == 1 ? NetSetupResult::softReset : NetSetupResult::done;
                                   }}};
    EXPECT_EQ(IPTnetSet(steps), NetSetupResult::done);
    EXPECT_EQ(stepsDone, 2);
    EXPECT_EQ(setting<eDATA_IDLEFEATURES>(), (SettingArray{1000, 26, 27}));
}

TEST_F(NetworkSetup, SettingsChooseTheVersionsOfIp) {
    constexpr struct { int speaksIPv6, asked, mode; } CASES[] = {{0, 1, 1}, {0, 3, 1}, {1, 1, 1}, {1, 2, 2}, {1, 3, 3}};
    for (const auto& [speaksIPv6, asked, mode] : CASES) {
        setSetting<eDATA_NVIPV6STAT>(speaksIPv6);
        setSetting<eDATA_NVDHCPSTAT>(asked);
        decideTheModeOfOperation();
        EXPECT_EQ(stackConfiguredTo, mode) << speaksIPv6 << " " << asked;
    }
    setSetting<eDATA_NVVPNMODE>(1);
    decideTheModeOfOperation();
    EXPECT_EQ(stackConfiguredTo, IP_MODE_IPV4) << "which is all that the tunnel carries";
    setSetting<eDATA_NVVPNMODE>(0);
    stackConfiguredTo = IP_MODE_IPV4;
}

TEST_F(NetworkSetup, AFastStartSetsWhatTheLastDownloadHasSet) {
    FastMode& mode = FastMode::getInstance();
    ASSERT_TRUE(mode.OpenSettingsBackupFile(true));
    EXPECT_TRUE(mode.ProcSET2Backup("DOMAIN", "old.example.com"));
    EXPECT_TRUE(mode.ProcSET2Backup("DOMAIN", "new.example.com"));
    EXPECT_TRUE(mode.ProcSET2Backup("NOSUCHSETTING", "1 2"));
    EXPECT_TRUE(mode.ProcSET2Backup("VLANTEST", "90"));
    EXPECT_TRUE(mode.ProcSET2Backup("DNSSRVR", "10.0.0.3,10.0.0.4,"));
    mode.CloseSettingsBackupFile();

    setSetting<eDATA_DOMAIN>("");
    replaySavedSettings();
    EXPECT_EQ(setting<eDATA_DOMAIN>(), "") << "an ordinary start waits for the download";

    const char* arguments[] = {"phone", "-fast"};
    mode.parseArgs(2, arguments);
    replaySavedSettings();
    EXPECT_EQ(setting<eDATA_DOMAIN>(), "new.example.com");
    EXPECT_EQ(setting<eDATA_VLANTEST>(), 90);
    EXPECT_EQ(nameServersInUse().addresses, (std::vector<std::string>{"10.0.0.3", "10.0.0.4"}));
}

}  // namespace
