#include "manager/provisioning/applyVariable.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/config/dhcp/dhcpValues.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/data/store/settingText.h"
#include "manager/provisioning/specialVariables.h"
#include "manager/provisioning/upgrade/imageName.h"
#include "platform/console/console.h"

namespace {

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

// Removes blanks around the commas, which are possible in a quoted value.
std::vector<std::string> elementsOf(std::string_view list) {
    std::vector<std::string> elements = splitAtCommas(list);
    for (std::string& element : elements) {
        element.erase(element.find_last_not_of(' ') + 1);
        element.erase(0, element.find_first_not_of(' '));
    }
    if (elements.size() > 1)
        std::erase(elements, "");
    return elements;
}

// Replaces the list in one step, so that no other task reads a partial list. An invalid list changes nothing.
bool setServers(const std::string& name, const std::string& value, SetOrigin origin) {
    CServerList* const list = settings().getServerListByName(name);
    if (!list || !settings().isSetPermittedByName(name, origin))
        return false;
    CServerList servers;
    for (const std::string& server : elementsOf(value))
        if (!servers.setFromString(server))
            return false;
    *list = servers;
    return true;
}

bool setEach(const std::string& name, const std::string& value, SetOrigin origin) {
    const auto set = [&](const std::string& element) { return settings().setValueByName(name, element, origin); };
    if (valueType(getTagByName(name)) != INT_ARRAY_DATA)
        return set(value);
    return std::ranges::all_of(elementsOf(value), set);
}

// The other lists may contain file names or URLs.
constexpr std::string_view LISTS_OF_HOSTS[] = {"DNSSRVR",   "HTTPSRVR",  "LOGSRVR", "MCIPADD", "NVHTTPSRVR",
                                               "NVMCIPADD", "NVTLSSRVR", "RTCPMON", "SNMPADD", "VUMCIPADD"};

// Returns true for a value that could be stored, but that the phone could not use.
bool isUnusable(const std::string& name, const std::string& value) {
    if (name == "APPNAME")
        return !value.empty() && !versionFromImageName(value);
    return std::ranges::count(LISTS_OF_HOSTS, name) != 0 && !isListOfHosts(value);
}

// Returns true for a DHCP option that must be ignored by a phone with authorities received over TLS. These settings
// survive a restart, so a single forged response would change the phone permanently.
bool needsTls(const std::string& name, const std::string& value) {
    const bool survivesRestart = name.starts_with("NV") || name == "SIG" || name == "TLSSRVRVERIFYID";
    return survivesRestart && settingAsText(getTagByName(name)) != value && wereCasDownloadedByTls();
}

bool setVariable(const std::string& name, const std::string& value, SetOrigin origin) {
    const bool namesServers = CDataMgr::isServerListName(name);
    if (origin == SET_BY_DHCP_OPTION && (namesServers || name == "DOMAIN") && !isListOfHosts(value))
        return false;
    if (isUnusable(name, value))
        return false;
    if (origin == SET_BY_DHCP_OPTION && needsTls(name, value))
        return false;
    if (const auto wasSet = setSpecialVariable(name, value))
        return *wasSet;
    if (name == "PHY2VLAN" && lldpVlanFlags.phy2Vlan)
        return true;
    return namesServers ? setServers(name, value, origin) : setEach(name, value, origin);
}

}  // namespace

bool IPTapplyVariable(const std::string& name, const std::string& value, SetOrigin origin) {
    if (setVariable(name, value, origin))
        return true;
    constexpr size_t LOGGED_CHARACTERS = 20;
    printLine("IPTsetSystemValue(): System value %s :not set!!", name.c_str());
    // For scripts, reportWarnings logs the names as soon as the log server is known.
    const bool isFromScript = origin == SET_BY_SETTINGS_FILE;
    if (!isFromScript)
        logWarning("System value not set: %s", name.substr(0, LOGGED_CHARACTERS).c_str());
    settings().recordBadSetting(name, isFromScript ? BadSetting::SETTINGS_FILE : BadSetting::DHCP_OPTION);
    return false;
}

bool isListOfHosts(std::string_view list) {
    return std::ranges::all_of(elementsOf(list), isHostText);
}
