#include "application/uimgr/services/craftCode.h"

#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/craft.h"
#include "manager/data/setting.h"

CraftDoor craftDoorOf(std::string_view code) {
    if (code.empty())
        return CraftDoor::none;  // a code that is not set opens nothing
    if (code == setting<eDATA_NVPROCPSWD>())
        return CraftDoor::wholeMenu;
    const bool vpnMayBeOpened = setting<eDATA_VPNPROC>() != 0;
    return vpnMayBeOpened && code == setting<eDATA_VPNCODE>() ? CraftDoor::vpnProcedure : CraftDoor::none;
}

bool openCraftMenu(CraftDoor door) {
    if (door == CraftDoor::none)
        return false;
    if (!sendToTask(TASK_CRAFT, door == CraftDoor::wholeMenu ? CHOOSE_WHOLE_CRAFT_MENU : CHOOSE_VPN_PROCEDURE))
        return false;
    return requestFocusWithPriority({.application = UIAPP_CRAFT, .priority = ScreenPriority::craftMenu});
}
