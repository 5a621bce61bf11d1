// Returns the entries of a server list as configured by the administrator: names and addresses, some with a port or a
// path. Omits bare IPv6 addresses.
#pragma once

#include <string>
#include <vector>

#include "manager/data/serverList.h"

inline std::vector<std::string> serverTexts(const CServerList& list) {
    std::vector<std::string> texts;
    for (int position = 1; const CServerList::Entry server = list.getNth(position); ++position)
        if (!server->name.empty() || server->ip != 0)
            texts.push_back(server->name.empty() ? server->ipStr : server->name);
    return texts;
}
