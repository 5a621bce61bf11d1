#include "main/installOwners.h"

#include "core/log/maintenanceReport.h"
#include "core/process/reboot.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/CServerList.h"

void installOwners() {
    logServerLevel.answerWith([] {
        CDataMgr& settings = *CDataMgr::getInstance();
        const CServerList* servers = settings.getValue_serverList(eDATA_LOGSRVR);
        return servers && servers->getInUse() != 0 ? int{settings.getValue_ushort(eDATA_NVLOGSTAT)} : 0;
    });
    saveSettings.answerWith([] { return CDataMgr::getInstance()->commit(); });
}
