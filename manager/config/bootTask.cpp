#include "manager/config/bootTask.h"
#include "manager/autologin/autoLoginReceive.h"

#include <cstdio>
#include <filesystem>

#include "application/53xx/push/pushTask.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "core/debug/crashFile.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/blackBox.h"
#include "core/log/eventLog.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/config/link/linkMonitor.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/network/certificateSteps.h"
#include "manager/config/network/ipModeChoice.h"
#include "manager/config/network/lateServers.h"
#include "manager/config/network/networkSetup.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/config/taskStart.h"
#include "manager/data/dataMgr.h"
#include "manager/data/store/settingsFile.h"
#include "manager/maint/filter/filterManager.h"
#include "manager/maint/productionTest/productionTest.h"
#include "manager/maint/snmp/snmpService.h"
#include "manager/maint/ssh/sshdManager.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "manager/provisioning/upgrade/softwareUpgrade.h"
#include "manager/qos/diagnostics/privacyMonitor.h"
#include "manager/resources/texts/textIds.h"
#include "manager/usb/usbMgr.h"
#include "platform/console/console.h"
#include "platform/files/phonePath.h"

namespace {

void makeFolders() {
    for (const char* folder : {"/VelorDir/customerdata/lang", "/VelorDir/customerdata/certs", "/VelorDir/nvdata/etc",
                               "/VelorDir/application/LogFiles", "/etc", "/run", "/tmp/logs"}) {
        std::error_code error;
        std::filesystem::create_directories(phonePath(folder), error);
        if (error)
            logFailure("Cannot make %s: %s", folder, error.message().c_str());
    }
}

void rotateBlackBoxFiles() {
    CBlackBox::getInstance();
}

void loadSettings() {
    CDataMgr::getInstance()->loadDefaults();
}

void showLastLanguage() {
    CMultiLingual::getInstance()->onLanguageSetting(eDATA_NVLANGFILE);
}

void startFirstTasks() {
    startTasks(Batch::BeforeNetwork);
}

void showStart() {
    bootScreenSetStarHandler();
    showBootTexts(TEXT_STARTING, TEXT_STAR_TO_PROGRAM);
}

void setUpNetwork() {
    if (IPTnetSet() == NetSetupResult::restart)
        ReBootIPT("Network set-up asks for a restart");
}

void reportScriptWarnings() {
    reportWarnings(CKestrelUpgrade::getInstance().warnings());
}

void waitForCraftMenu() {
    waitForCraftEntry();
}

void startOtherTasks() {
    startTasks(Batch::AfterNetwork);
}

// The user may have pressed "*" since the step "craft menu".
void endBootScreen() {
    waitForCraftMenu();
    removeBootStatusScreen();
}

void startMonitor() {
    startTasks(Batch::Last);
}

struct BootStep {
    const char* name;
    void (*run)();
};

// clang-format off
constexpr BootStep STEPS[] = {
    {"folders", makeFolders},
    {"black-box log", rotateBlackBoxFiles},
    {"settings", loadSettings},
    {"software in use", storeSoftwareInUse},
    {"language", showLastLanguage},
    {"IP mode", decideTheModeOfOperation},
    {"semaphores", makeBootSemaphores},
    {"queues", makeQueues},
    {"switch", setUpSwitch},
    {"packet filter", FilterManagerInit},
    {"audio", IPTeptInit},
    {"first tasks", startFirstTasks},
    {"errors in the settings file", logSettingsFileErrors},
    {"boot screen", showStart},
    {"link monitor", startLinkMonitor},
    {"network", setUpNetwork},
    {"last crash", logLastCrash},  // after the network, since the log server is then known
    {"warnings about the scripts", reportScriptWarnings},
    {"craft menu", waitForCraftMenu},
    {"USB drives", CUSBMgr::Start},  // before registration, which asks for the login on a drive
    {"other tasks", startOtherTasks},
    {"push service", startPushService},
    {"application monitor", startMonitor},
    {"OCSP service", startOcspService},
    {"single sign-on", AutoLoginReceive::Init},
    {"certificate checks", startCertificateChecks},
    {"SSH server", CLinuxSshdManager::startWithPhone},
    {"production test", ptiInit},
    {"SNMP agent", startSnmpService},
    {"privacy", CPrivacyMonitor::apply},
    {"end of the boot screen", endBootScreen},
    {"limits of the packet filter", FilterManager_UpdateARPRxRateLimitFilter},
};
// clang-format on

}  // namespace

int tBoot() {
    for (const auto& step : STEPS)
        step.run();
    printLine("The phone has started");
    catchUpWithLateServers();
    return 0;
}
