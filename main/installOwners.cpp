#include "main/installOwners.h"

#include "application/53xx/phone/standInPhone.h"
#include "application/uimgr/neighbours.h"
#include "core/log/logTime.h"
#include "core/log/maintenanceReport.h"
#include "core/process/reboot.h"
#include "manager/config/network/networkSetup.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/restartScreen.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/CServerList.h"
#include "manager/data/settingAnswers.h"

void installOwners() {
    logServerLevel.answerWith([] {
        CDataMgr& settings = *CDataMgr::getInstance();
        const CServerList* servers = settings.getValue_serverList(eDATA_LOGSRVR);
        return servers && servers->getInUse() != 0 ? int{settings.getValue_ushort(eDATA_NVLOGSTAT)} : 0;
    });
    saveSettings.answerWith([] { return CDataMgr::getInstance()->commit(); });
    tlvSetting.answerWith(settingOfRecord);
    formatDisplayTime.answerWith(machineTime);
    phoneNameServers.answerWith(nameServersInUse);

    bootScreensShown.answerWith([] { return bootScreenPage < BOOT_PAGE_NONE; });
    showRestartScreen.answerWith(postRestartScreen);
    releaseAddresses.answerWith(releaseNetwork);
}
