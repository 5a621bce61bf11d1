#include "manager/config/bootTask.h"

#include <cstdio>
#include <filesystem>

#include "application/uimgr/services/language/CMultiLingual.h"
#include "core/eventLog.h"
#include "core/log/CBlackBox.h"
#include "core/process/reboot.h"
#include "manager/config/linkMonitor.h"
#include "manager/config/network/ipModeChoice.h"
#include "manager/config/network/networkSetup.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/config/taskStart.h"
#include "manager/data/CDataMgr.h"
#include "manager/resources/texts/textIds.h"
#include "platform/phonePath.h"
#include "platform/taskLib.h"

namespace {

void makeFolders() {
    for (const char* folder : {"/VelorDir/customerdata/lang", "/VelorDir/customerdata/certs", "/VelorDir/nvdata/etc",
                               "/VelorDir/application/LogFiles", "/run", "/tmp/logs"}) {
        std::error_code error;
        std::filesystem::create_directories(phonePath(folder), error);
        if (error)
            logEventf(3, 0, "Cannot make %s: %s", folder, error.message().c_str());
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
    constexpr int MOST_SOFT_RESETS = 30;
    for (int resets = 0; resets < MOST_SOFT_RESETS; ++resets) {
        const NetSetupResult result = IPTnetSet();
        if (result == NetSetupResult::done || result == NetSetupResult::failed)
            return;
        if (result == NetSetupResult::restart)
            break;
    }
    ReBootIPT("Network set-up asks for a restart");
}

void waitForCraftMenu() {
    while (craftActiveFlag && taskDelay(sysClkRateGet() / 10) == 0) {
    }
}

void startOtherTasks() {
    startTasks(Batch::AfterNetwork);
}

void startMonitor() {
    startTasks(Batch::Last);
}

// A step without an action keeps the place of a part that is not built yet.
constexpr struct {
    const char* name;
    void (*act)();
} STEPS[] = {
    {"folders", makeFolders},
    {"black-box log", rotateBlackBoxFiles},
    {"settings", loadSettings},
    {"language", showLastLanguage},
    {"IP mode", decideTheModeOfOperation},
    {"queues", makeQueues},
    {"VPN record", nullptr},
    {"debug access", nullptr},
    {"packet filter", nullptr},
    {"first tasks", startFirstTasks},
    {"boot screen", showStart},
    {"link monitor", startLinkMonitor},
    {"network", setUpNetwork},
    {"craft menu", waitForCraftMenu},
    {"endpoint of the audio streams", nullptr},
    {"other tasks", startOtherTasks},
    {"push service", nullptr},
    {"application monitor", startMonitor},
    {"certificate checks", nullptr},
    {"automatic login", nullptr},
    {"SSH server", nullptr},
    {"USB drives", nullptr},
    {"production test", nullptr},
    {"SNMP agent", nullptr},
    {"privacy", nullptr},
    {"end of the boot screen", removeBootStatusScreen},
    {"limits of the packet filter", nullptr},
};

void printMissingSteps() {
    std::string names;
    for (const auto& step : STEPS)
        if (!step.act)
            names += std::string(names.empty() ? " " : ", ") + step.name;
    for (const NetSetupStep& step : networkSteps())
        if (!step.act)
            names += std::string(names.empty() ? " " : ", ") + step.name;
    if (!names.empty())
        std::printf("Start-up leaves out what is not part of this phone yet:%s\n", names.c_str());
}

}  // namespace

int tBoot() {
    printMissingTasks();
    printMissingSteps();
    for (const auto& step : STEPS)
        if (step.act)
            step.act();
    std::printf("The phone has started\n");
    return 0;
}
