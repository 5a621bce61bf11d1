#include "application/options/screenTable.h"

#include "application/options/greetings/greetingScreens.h"
#include "application/options/labels/relabelScreens.h"
#include "application/options/menus/about.h"
#include "application/options/menus/backupRestore.h"
#include "application/options/menus/logoffOptions.h"
#include "application/options/menus/mainList.h"
#include "application/options/menus/subMenus.h"
#include "application/options/network/networkInformation.h"
#include "application/options/network/vpnOption.h"
#include "application/options/optionScreenId.h"
#include "application/options/settings/audioChoices.h"
#include "application/options/settings/languageScreens.h"
#include "application/options/settings/levelScreens.h"
#include "application/options/settings/personalRinging.h"
#include "application/options/settings/settingTables.h"
#include "platform/tables/rowFor.h"

namespace {

using enum OptionScreenId;

template <typename Screen>
std::unique_ptr<MenuScreen> make() {
    return std::make_unique<Screen>();
}

// clang-format off
constexpr MenuScreenRow SCREENS[] = {
    {mainList,             mainList,            make<CAMainMenu>},
    {greetings,            mainList,            make<CGreetingScreens>},
    {settingsMenu,         mainList,            make<CMainMenu>},
    {callSettings,         settingsMenu,        makeCallSettings},
    {headsetSignaling,     callSettings,        make<CHeadsetSignaling>},
    {applicationSettings,  settingsMenu,        makeApplicationSettings},
    {relabel,              applicationSettings, make<CRelabelLabels>},
    {restoreLabels,        applicationSettings, make<CRestoreDefaultLabels>},
    {screenAndSound,       settingsMenu,        makeScreenSound},
    {brightness,           screenAndSound,      makeBrightnessOptions},
    {contrast,             screenAndSound,      makeContrastOptions},
    {ringing,              screenAndSound,      make<CPersonalRinging>},
    {languages,            screenAndSound,      make<CLangOptions>},
    {advancedMenu,         settingsMenu,        make<CAdvancedMenu>},
    {backupRestore,        advancedMenu,        make<CBackupRestore>},
    {gainControl,          advancedMenu,        makeAgcOptions},
    {equalization,         advancedMenu,        make<CHandsetEqualization>},
    {networkInformation,   mainList,            make<CNetworkInformation>},
    {vpnSettings,          mainList,            makeVpnSettings},
    {logOff,               mainList,            make<CLogoffOptions>},
    {about,                mainList,            make<CAbout>},
};
// clang-format on
static_assert(std::size(SCREENS) + 1 == enumeratorCount<OptionScreenId>(), "each screen but \"none\" has a row");

}  // namespace

std::span<const MenuScreenRow> optionScreens() {
    return SCREENS;
}
