#include "manager/provisioning/script/runScript.h"

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/provisioning/applyVariable.h"
#include "manager/provisioning/provenSettings.h"
#include "manager/provisioning/script/scriptLanguage.h"
#include "manager/provisioning/script/upgradeStatus.h"
#include "platform/console/console.h"

namespace {

// A value that was refused may be a secret under a misspelt name.
std::string shownValue(const std::string& name, const std::string& value, bool wasSet) {
    return !wasSet || isSecretSetting(getTagByName(name)) ? "******" : urlWithoutCredentials(value);
}

bool equals(const std::string& name, const std::string& value) {
    return CDataMgr::isIfPermitted(name) && IPTapplyVariable(VARIABLE_COMPARE, name, value, SET_BY_SETTINGS_FILE);
}

}  // namespace

void IPTrunScript(std::string_view text, ScriptContext& context) {
    const auto set = [&](const std::string& name, const std::string& value) {
        if (context.isPlain && needsTls(name, value)) {
            if (!context.isOnlyRead)
                logWarning("%s stays as it is: only a script by TLS may change it", name.c_str());
            return;
        }
        context.linesSet.emplace_back(name, value);
        if (context.isOnlyRead)
            return;
        const bool wasSet = IPTapplyVariable(VARIABLE_SET, name, value, SET_BY_SETTINGS_FILE);
        printLine("ProcSET(): SET %s %s", name.c_str(), shownValue(name, value, wasSet).c_str());
    };
    const auto get = [&](const std::string& name) {
        printLine("GET %s", urlWithoutCredentials(name).c_str());
        const bool ends = !context.getScript || context.getScript(name);
        if (!context.isOnlyRead)
            setSetting<eDATA_UPGRADESTAT>(ends ? UPGRADE_DONE : UPGRADE_NO_SETTINGS);
        return ends;
    };
    interpretScript(text, {set, equals, get});
}
