#include "application/options/menus/subMenus.h"

#include "application/options/menus/mainList.h"
#include "application/options/optionRights.h"
#include "application/options/optionScreenId.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "manager/data/backupFlags.h"

namespace {

using enum OptionScreenId;

struct Link {
    int label;
    OptionScreenId screen;
    bool isShown;
};

}  // namespace

// An administrator's main list has no rows for the network and the VPN, so they are then included here.
MenuPage CMainMenu::buildLines() {
    const bool administered = CAMainMenu::isAdministered();
    const bool isReadOnly = administered && hasRight(MAY_SEE_NETWORK) && !hasRight(MAY_CHANGE_SETTINGS);
    const bool mayChange = !agentMayOnlyBackUp() && !isReadOnly;
    const Link links[] = {
        {TEXT_CALL_SETTINGS, callSettings, mayChange},
        {TEXT_APPLICATION_SETTINGS, applicationSettings, mayChange && !is_remote_app_active()},
        {TEXT_SCREEN_SOUND_OPTIONS, screenAndSound, mayChange},
        {TEXT_ADVANCED_OPTIONS, advancedMenu, !isReadOnly || callCentreKeepsSettings()},
        {TEXT_NETWORK_INFORMATION, networkInformation, administered && hasRight(MAY_SEE_NETWORK)},
        {TEXT_VPN_SETTINGS, vpnSettings, administered && !agentMayOnlyBackUp() && setting<eDATA_VPNPROC>() != 0},
    };
    MenuPage page{.subTitle = menuText(administered ? TEXT_PHONE_SETTINGS : TEXT_OPTIONS_SETTINGS),
                  .prompt = menuText(PROMPT_PRESS_SELECT_FOR_APPLICATION),
                  .hasTabs = true,
                  .keys = {suggestedKey(SK_SELECT, changesSelected()), {}, {}, menuKey(SK_BACK, goesBack())}};
    for (const Link& link : links)
        if (link.isShown && exists(link.screen))
            page.rows.push_back(menuRow(menuText(link.label), opens(link.screen)));
    return page;
}

bool CMainMenu::controlScreen(int key) {
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    showParentScreen();
    return true;
}

MenuPage CAdvancedMenu::buildLines() {
    const Link links[] = {
        {TEXT_BACKUP_RESTORE, backupRestore, is_backup_url_http()},
        {TEXT_AUTOMATIC_GAIN_CONTROL, gainControl, !agentMayOnlyBackUp()},
        {TEXT_HANDSET_EQUALIZATION, equalization, !agentMayOnlyBackUp()},
    };
    MenuPage page{.subTitle = menuText(TEXT_ADVANCED_OPTIONS),
                  .prompt = menuText(PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING),
                  .keys = {MenuKey{}, suggestedKey(SK_CHANGE, changesSelected()), {}, menuKey(SK_BACK, goesBack())}};
    for (const Link& link : links)
        if (link.isShown)
            page.rows.push_back(menuRow(menuText(link.label) + u"...", opens(link.screen)));
    return page;
}
