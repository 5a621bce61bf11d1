#include "manager/config/network/savedSettings.h"

#include "core/eventLog.h"
#include "core/process/FastMode.h"
#include "manager/data/CDataMgr.h"

NetSetupResult replaySavedSettings() {
    if (!FastMode::getInstance().isFast())
        return NetSetupResult::done;
    for (const auto& [name, value] : FastMode::savedSettings())
        if (!CDataMgr::getInstance()->setValueByName(name, value, SET_BY_SETTINGS_FILE))
            logEventf(4, 0, "The saved setting %s cannot be set", name.c_str());
    return NetSetupResult::done;
}
