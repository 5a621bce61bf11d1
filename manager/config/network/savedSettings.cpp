#include "manager/config/network/savedSettings.h"

#include "core/process/fastMode.h"
#include "manager/provisioning/applyVariable.h"

NetSetupResult replaySavedSettings() {
    if (!FastMode::getInstance().isFast())
        return NetSetupResult::done;
    for (const auto& [name, value] : FastMode::savedSettings())
        IPTapplyVariable(VARIABLE_SET, name, value, SET_BY_SETTINGS_FILE);
    return NetSetupResult::done;
}
