#include "manager/provisioning/applyVariable.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "core/log/eventLog.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/store/settingText.h"

namespace {

constexpr std::string_view NEVER_SPLIT[] = {"NVMCIPADD",           "NVSGIP",        "DHCPSRVR",
                                            "NVIPSECSUBNET",       "NVHTTPSRVR",    "NVTLSSRVR",
                                            "SSO_DISCONNECT_FACS", "MYCERTKEYUSAGE"};

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

// Of a text that begins with digits.
std::optional<uint16_t> leadingNumber(const std::string& text) {
    uint16_t number = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
        return std::nullopt;
    return number;
}

// A phone with an address of its own settings keeps their VLAN too.
bool mayChangeVlan() {
    return !lldpVlanFlags.voiceVlan && (dhcpHasLease() || dhcpV6HasLease());
}

bool setTagging(const std::string& value) {
    return !mayChangeVlan() || settings().setValue_ushort(eDATA_L2Q, leadingNumber(value).value_or(0), SET_BY_APP);
}

bool setVlan(const std::string& value) {
    const auto vlan = leadingNumber(value);
    if (!vlan)
        return false;
    const int isTagged = settings().getValue_ushort(eDATA_L2QSTAT);
    if (!mayChangeVlan() || (*vlan == 0 && isTagged)) {
        std::printf("VfnL2Qvlan(): L2QVLAN setting intentionally ignored: %d. l2qstat = %d\n", *vlan, isTagged);
        return true;
    }
    std::printf("VfnL2Qvlan(): setting L2QVLAN to data manager %d\n", *vlan);
    return settings().setValue_ushort(eDATA_L2QVLAN, *vlan, SET_BY_APP);
}

std::vector<std::string> elementsOf(std::string_view list) {
    std::vector<std::string> elements = splitAtCommas(list);
    if (elements.size() > 1 && elements.back().empty())
        elements.pop_back();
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
    if (std::ranges::count(NEVER_SPLIT, name) != 0)
        return set(value);
    return std::ranges::all_of(elementsOf(value), set);
}

bool setVariable(const std::string& name, const std::string& value, SetOrigin origin) {
    const bool namesServers = CDataMgr::isServerListName(name);
    if (origin == SET_BY_DHCP_OPTION && (namesServers || name == "DOMAIN") && !isServerText(value))
        return false;
    if (name == "L2Q")
        return setTagging(value);
    if (name == "L2QVLAN")
        return setVlan(value);
    if (name == "PHY2VLAN" && lldpVlanFlags.phy2Vlan)
        return true;
    return namesServers ? setServers(name, value, origin) : setEach(name, value, origin);
}

}  // namespace

bool IPTapplyVariable(VariableCommand command, const std::string& name, const std::string& value, SetOrigin origin) {
    if (command == VARIABLE_COMPARE)
        return settings().compare(name, value);
    if (setVariable(name, value, origin))
        return true;
    constexpr size_t LOGGED_CHARACTERS = 20;
    std::printf("IPTsetSystemValue(): System value %s :not set!!\n", name.c_str());
    logWarning("%s", ("System value not set: " + name.substr(0, LOGGED_CHARACTERS)).c_str());
    settings().recordBadSetting(name,
                                origin == SET_BY_DHCP_OPTION ? BadSetting::DHCP_OPTION : BadSetting::SETTINGS_FILE);
    return false;
}

bool isServerText(std::string_view list) {
    return std::ranges::all_of(splitAtCommas(list), isHostText);
}
