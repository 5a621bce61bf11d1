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
#include "manager/provisioning/ownVariables.h"
#include "manager/provisioning/upgrade/imageName.h"
#include "platform/console/console.h"

namespace {

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

// Between quotes there may be blanks around the commas.
std::vector<std::string> elementsOf(std::string_view list) {
    std::vector<std::string> elements = splitAtCommas(list);
    if (elements.size() > 1 && elements.back().empty())
        elements.pop_back();
    for (std::string& element : elements) {
        element.erase(element.find_last_not_of(' ') + 1);
        element.erase(0, element.find_first_not_of(' '));
    }
    return elements;
}

// As a whole, so that nobody finds half a list, and a bad one takes no working server away.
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

// Other lists may hold files or web addresses.
constexpr std::string_view LISTS_OF_HOSTS[] = {"DNSSRVR",   "HTTPSRVR",  "LOGSRVR", "MCIPADD", "NVHTTPSRVR",
                                               "NVMCIPADD", "NVTLSSRVR", "RTCPMON", "SNMPADD", "VUMCIPADD"};

// What the phone could do nothing with.
bool isUseless(const std::string& name, const std::string& value) {
    if (name == "APPNAME")
        return !value.empty() && !versionInImageName(value);
    return std::ranges::count(LISTS_OF_HOSTS, name) != 0 && !isServerText(value);
}

// What the phone keeps by itself, and how it finds and believes its file server, outlasts a restart: one forged answer
// would be enough to change it for good.
bool needsTls(const std::string& name, const std::string& value) {
    const bool outlastsRestart = name.starts_with("NV") || name == "SIG" || name == "TLSSRVRVERIFYID";
    return outlastsRestart && settingAsText(getTagByName(name)) != value && haveAuthoritiesByTls();
}

bool setVariable(const std::string& name, const std::string& value, SetOrigin origin) {
    const bool namesServers = CDataMgr::isServerListName(name);
    if (origin == SET_BY_DHCP_OPTION && (namesServers || name == "DOMAIN") && !isServerText(value))
        return false;
    if (isUseless(name, value))
        return false;
    if (origin == SET_BY_DHCP_OPTION && needsTls(name, value))
        return false;
    if (const auto wasSet = setOwnVariable(name, value))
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
    const bool isOfScript = origin == SET_BY_SETTINGS_FILE;  // whose slips are told once the log server is known
    if (!isOfScript)
        logWarning("System value not set: %s", name.substr(0, LOGGED_CHARACTERS).c_str());
    settings().recordBadSetting(name, isOfScript ? BadSetting::SETTINGS_FILE : BadSetting::DHCP_OPTION);
    return false;
}

bool isServerText(std::string_view list) {
    return std::ranges::all_of(elementsOf(list), isHostText);
}
