#include "manager/data/settingBindings.h"

#include "core/net/socketQoS.h"
#include "core/net/url.h"
#include "core/process/reboot.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"

namespace {

std::vector<ProxyException> hostsWithoutProxy() {
    const CServerList& list = setting<eDATA_WMLEXCEPT>();
    std::vector<ProxyException> exceptions;
    for (int position = 1; auto server = list.getNth(position); ++position)
        exceptions.push_back({server->ipStr, server->ip6Str, server->name});
    return exceptions;
}

}  // namespace

TlvSetting settingOfRecord(TLV_Tag tag) {
    auto row = settingRowByTlvTag(tag);
    if (!row)
        return {};
    const SettingSpec& setting = allSettings()[*row];
    return {std::string("eTAG_DATA_") + setting.name, setting.extras.secret};
}

NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t sourceAddress) {
    NameServers servers{.domain = domain, .sourceAddress = sourceAddress};
    for (int position = 1; auto server = list.getNth(position); ++position) {
        if (server->ip != 0)
            servers.addresses.push_back(server->ipStr);
        else if (!is_ipv6_unspecified(server->ip6Address))
            servers.addresses.push_back(server->ip6Str);
    }
    return servers;
}

NameServers nameServersInUse() {
    return nameServersOf(setting<eDATA_DNSSRVR>(), setting<eDATA_DOMAIN>());
}

void bindSettingsDelegates() {
    saveSettings.bind([] { return CDataMgr::getInstance()->commit(); });
    tlvSetting.bind(settingOfRecord);
    phoneNameServers.bind(nameServersInUse);
    proxyExceptions.bind(hostsWithoutProxy);
    framesAreTagged.bind([] { return setting<eDATA_L2QSTAT>() == 1; });
}
