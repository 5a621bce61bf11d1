#include "main/installOwners.h"

#include "core/log/maintenanceReport.h"
#include "core/net/CUDPSocket.h"
#include "core/net/socketQoS.h"
#include "core/net/url.h"
#include "core/process/reboot.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/CServerList.h"
#include "platform/network/nameResolver.h"

namespace {

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

int wantedByLogServer() {
    const CServerList* servers = settings().getValue_serverList(eDATA_LOGSRVR);
    return servers && servers->getInUse() != 0 ? settings().getValue_ushort(eDATA_NVLOGSTAT) : 0;
}

std::vector<CServerList::Entry> entriesOf(DATA_TAG list) {
    const CServerList* servers = settings().getValue_serverList(list);
    std::vector<CServerList::Entry> entries;
    for (int position = 1; servers && position <= servers->count(); position++)
        if (CServerList::Entry entry = servers->getNth(position))
            entries.push_back(std::move(entry));
    return entries;
}

NameServers nameServers() {
    NameServers servers{.domain = settings().getValue_str(eDATA_DOMAIN)};
    for (const CServerList::Entry& server : entriesOf(eDATA_DNSSRVR))
        if (server->ip != 0)
            servers.addresses.push_back(server->ipStr);
        else if (server->ip6Address != IPv6Bytes{})
            servers.addresses.push_back(server->ip6Str);
    return servers;
}

std::vector<ProxyException> hostsWithoutProxy() {
    std::vector<ProxyException> exceptions;
    for (const CServerList::Entry& server : entriesOf(eDATA_WMLEXCEPT))
        exceptions.push_back({server->ipStr, server->ip6Str, server->name});
    return exceptions;
}

AudioSocketSettings forAudioSockets() {
    return {.dscp = settings().getValue_ushort(eDATA_DSCPAUD),
            .priority = settings().getValue_ushort(eDATA_L2QAUD),
            .ownAddress = settings().getValue_ulong(eDATA_IPADD)};
}

}  // namespace

void installOwners() {
    logServerLevel.answerWith(wantedByLogServer);
    saveSettings.answerWith([] { return settings().commit(); });
    phoneNameServers.answerWith(nameServers);
    proxyExceptions.answerWith(hostsWithoutProxy);
    framesAreTagged.answerWith([] { return settings().getValue_ushort(eDATA_L2QSTAT) == 1; });
    audioSocketSettings.answerWith(forAudioSockets);
}
