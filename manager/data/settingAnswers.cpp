#include "manager/data/settingAnswers.h"

#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"

TlvSetting settingOfRecord(TLV_Tag tag) {
    auto row = settingRowByTlvTag(tag);
    if (!row)
        return {};
    const SettingSpec& setting = allSettings()[*row];
    return {std::string("eTAG_DATA_") + setting.name, setting.extras.secret};
}

NameServers nameServersInUse() {
    CDataMgr& store = *CDataMgr::getInstance();
    NameServers servers{.domain = store.getValue_str(eDATA_DOMAIN)};
    const CServerList& list = *store.getValue_serverList(eDATA_DNSSRVR);
    for (int position = 1; auto server = list.getNth(position); ++position) {
        if (server->ip != 0)
            servers.addresses.push_back(server->ipStr);
        else if (!is_ipv6_unspecified(server->ip6Address))
            servers.addresses.push_back(server->ip6Str);
    }
    return servers;
}
