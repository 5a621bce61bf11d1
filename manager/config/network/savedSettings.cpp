#include "manager/config/network/savedSettings.h"

#include "core/process/fastMode.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/applyVariable.h"
#include "manager/provisioning/download/upgradeAdaptor.h"
#include "manager/provisioning/keptSettings.h"

NetSetupResult replaySavedSettings() {
    if (!FastMode::getInstance().isFast())
        return NetSetupResult::done;
    for (const auto& [name, value] : FastMode::savedSettings())
        IPTapplyVariable(VARIABLE_SET, name, value, SET_BY_SETTINGS_FILE);
    return NetSetupResult::done;
}

NetSetupResult useNameServersOfLastRegistration() {
    useKeptNameServers();
    return NetSetupResult::done;
}

// Without a file server nothing is missing: then DHCP says all that there is.
NetSetupResult useSettingsOfLastRegistration() {
    const bool hasFileServer = !setting<eDATA_TLSSRVR>().isEmpty() || !setting<eDATA_HTTPSRVR>().isEmpty();
    if (hasFileServer && !FastMode::getInstance().isFast() && CKestrelUpgrade::getInstance().settingsAreLost())
        useKeptSettings();
    return NetSetupResult::done;
}
