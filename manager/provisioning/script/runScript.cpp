#include "manager/provisioning/script/runScript.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "core/text/characterClass.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/provisioning/applyVariable.h"
#include "manager/provisioning/script/scriptLanguage.h"
#include "manager/provisioning/script/upgradeStatus.h"
#include "platform/console/console.h"

namespace {

// Normalises values, to find those that differ only in notation, such as a MAC address with ":" or "-".
std::string normalised(std::string_view text) {
    std::string letters;
    for (const char character : text)
        if (isAsciiAlnum(character))
            letters += toAsciiLower(character);
    return letters;
}

// Also hides a rejected value, since it may be a secret with a misspelt name.
std::string shownValue(const std::string& name, const std::string& value, bool wasSet) {
    return !wasSet || isSecretSetting(getTagByName(name)) ? "******" : urlWithoutCredentials(value);
}

}  // namespace

void readScript(std::string_view text, ScriptContext& context) {
    const auto warn = [&](const std::string& line, const char* problem) {
        context.warnings.push_back({line, problem});
    };
    const auto set = [&](const std::string& name, const std::string& value) {
        context.linesSet.emplace_back(name, value);
    };
    const auto equals = [&](const std::string& name, const std::string& value) {
        if (!CDataMgr::isIfPermitted(name)) {
            warn("IF " + name, "it is left out, since no script may ask for this setting");
            return false;
        }
        const std::string current = valueAfter(context.linesSet, getTagByName(name));
        if (current != value && normalised(current) == normalised(value))
            warn("IF " + name, "the phone has that value with other capitals or signs");
        return current == value;
    };
    const auto get = [&](const std::string& name) {
        printLine("GET %s", urlWithoutCredentials(name).c_str());
        return context.getScript(name);
    };
    interpretScript(text, {set, equals, get, warn});
}

std::string valueAfter(const SettingLines& lines, DATA_TAG setting) {
    const auto line = std::find_if(lines.rbegin(), lines.rend(),
                                   [&](const auto& each) { return getTagByName(each.first) == setting; });
    const bool mayChange = CDataMgr::getInstance()->isSetPermitted(setting, SET_BY_SETTINGS_FILE);
    return mayChange && line != lines.rend() ? line->second : settingAsText(setting);
}

std::vector<ScriptWarning> applyLines(const SettingLines& lines) {
    std::vector<ScriptWarning> rejected;
    for (const auto& [name, value] : lines) {
        const bool wasSet = IPTapplyVariable(name, value, SET_BY_SETTINGS_FILE);
        printLine("ProcSET(): SET %s %s", name.c_str(), shownValue(name, value, wasSet).c_str());
        if (!wasSet)
            rejected.push_back({name, ""});
    }
    return rejected;
}

void reportWarnings(const std::vector<ScriptWarning>& warnings) {
    for (const auto& [line, problem] : warnings) {
        if (problem.empty())
            logWarning("System value not set: %s", line.c_str());
        else
            logWarning("A slip in the settings: %s: %s", line.c_str(), problem.c_str());
        CDataMgr::getInstance()->recordBadSetting(line, BadSetting::SETTINGS_FILE);
    }
}

void IPTrunScript(std::string_view text) {
    ScriptContext alone{[](const std::string&) { return setSetting<eDATA_UPGRADESTAT>(UPGRADE_DONE); }};
    readScript(text, alone);
    reportWarnings(applyLines(alone.linesSet));
    reportWarnings(alone.warnings);
}
