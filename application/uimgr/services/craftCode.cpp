/*
 * Compares the typed digits with two codes from the settings, and opens the craft menu to the
 * extent that the matching code allows.
 */
#include "application/uimgr/services/craftCode.h"

#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/craft.h"
#include "manager/data/setting.h"

CraftAccess craftAccessOf(std::string_view code) {
    if (code.empty())
        return CraftAccess::none;  // otherwise it would match a code that is not set
    if (code == setting<eDATA_NVPROCPSWD>())
        return CraftAccess::wholeMenu;
    const bool vpnIsEnabled = setting<eDATA_VPNPROC>() != 0;
    // Reached only if the first code did not match, so the whole menu wins if both codes are
    // equal.
    return vpnIsEnabled && code == setting<eDATA_VPNCODE>() ? CraftAccess::vpnProcedure : CraftAccess::none;
}

bool openCraftMenu(CraftAccess access) {
    if (access == CraftAccess::none)
        return false;
    // Sent before the focus is claimed, so that a failure here leaves the screen as it is.
    if (!sendToTask(TASK_CRAFT, access == CraftAccess::wholeMenu ? CHOOSE_WHOLE_CRAFT_MENU : CHOOSE_VPN_PROCEDURE))
        return false;
    return requestFocusWithPriority({.application = UIAPP_CRAFT, .priority = ScreenPriority::craftMenu});
}
