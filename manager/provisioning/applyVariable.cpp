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

// In a value between quotes there may be blanks around the commas: they are left out.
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

// Replaces the list at once, so that no other task finds half of it. A bad list changes nothing.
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

// The other lists may contain names of files or web addresses.
constexpr std::string_view LISTS_OF_HOSTS[] = {"DNSSRVR",   "HTTPSRVR",  "LOGSRVR", "MCIPADD", "NVHTTPSRVR",
                                               "NVMCIPADD", "NVTLSSRVR", "RTCPMON", "SNMPADD", "VUMCIPADD"};

// True for a value that the store would take, but the phone could not use.
bool isUseless(const std::string& name, const std::string& value) {
    if (name == "APPNAME")
        return !value.empty() && !versionFromImageName(value);
    return std::ranges::count(LISTS_OF_HOSTS, name) != 0 && !isListOfHosts(value);
}

// True for a DHCP option that a phone with authorities by TLS must not obey. These settings outlast a restart, so one
// forged answer would change the phone for good.
bool needsTls(const std::string& name, const std::string& value) {
    const bool outlastsRestart = name.starts_with("NV") || name == "SIG" || name == "TLSSRVRVERIFYID";
    return outlastsRestart && settingAsText(getTagByName(name)) != value && haveAuthoritiesByTls();
}

bool setVariable(const std::string& name, const std::string& value, SetOrigin origin) {
    const bool namesServers = CDataMgr::isServerListName(name);
    if (origin == SET_BY_DHCP_OPTION && (namesServers || name == "DOMAIN") && !isListOfHosts(value))
        return false;
    if (isUseless(name, value))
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
    const bool isOfScript = origin == SET_BY_SETTINGS_FILE;  // reportWarnings logs these, once the log server is known
    if (!isOfScript)
        logWarning("System value not set: %s", name.substr(0, LOGGED_CHARACTERS).c_str());
    settings().recordBadSetting(name, isOfScript ? BadSetting::SETTINGS_FILE : BadSetting::DHCP_OPTION);
    return false;
}

bool isListOfHosts(std::string_view list) {
    return std::ranges::all_of(elementsOf(list), isHostText);
}
