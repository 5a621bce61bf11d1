#include "application/uimgr/services/craftCode.h"

#include <cstdio>

#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/craft.h"
#include "manager/data/dataMgr.h"

CraftDoor craftDoorOf(std::string_view code) {
    CDataMgr& settings = *CDataMgr::getInstance();
    if (code.empty())
        return CraftDoor::none;  // a code that is not set opens nothing
    if (code == settings.getValue_str(eDATA_NVPROCPSWD))
        return CraftDoor::local;
    const bool vpnMayBeOpened = settings.getValue_ushort(eDATA_VPNPROC) != 0;
    return vpnMayBeOpened && code == settings.getValue_str(eDATA_VPNCODE) ? CraftDoor::vpn : CraftDoor::none;
}

bool openCraftMenu(CraftDoor door) {
    constexpr int PRIORITY = 550;  // before every status screen
    if (door == CraftDoor::none)
        return false;
    if (getTaskMsgQId(TASK_CRAFT) == 0)  // to whoever types, it looks like a wrong code
        std::printf("The craft menu is not part of this phone yet\n");
    if (!sendToTask(TASK_CRAFT, door == CraftDoor::local ? OPEN_LOCAL_PROCEDURES : OPEN_VPN_PROCEDURES))
        return false;
    return requestFocusWithPriority({.application = UIAPP_CRAFT, .priority = PRIORITY});
}
