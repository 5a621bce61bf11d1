#include "manager/config/network/savedSettings.h"

#include "core/process/fastMode.h"
#include "manager/config/network/lateServers.h"
#include "manager/provisioning/applyVariable.h"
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

NetSetupResult useSettingsOfLastRegistration() {
    if (settingsAreMissing())
        useKeptSettings();
    return NetSetupResult::done;
}
