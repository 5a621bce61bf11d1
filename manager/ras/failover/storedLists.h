// The lists of call servers in the settings: the administrator's list (MCIPADD), the list in use, and the saved list,
// which survives a restart.
#pragma once

#include <optional>
#include <vector>

#include "manager/data/setting.h"
#include "manager/ras/failover/gkAgent.h"

// Returns an address for each entry of the list. It is empty for a name that has not been resolved.
std::vector<CDSIPAddress> addressesIn(SettingOf<SERVER_LIST_DATA> list);

GKAgent loadConfiguredServers();  // the administrator's list; does not change the list in use

void storeLists(const GKAgent& servers);  // as the list in use
void saveLists();                         // copies the list in use to the saved list

// Makes the saved list the list in use, and returns it with its first backup server as the current one. Returns
// std::nullopt if it has no backup server.
std::optional<GKAgent> loadSavedAGL();

// Adds the saved list to the list in use. Each of the first 37 addresses becomes a server, and the next 37 become their
// second addresses. `currentServer` is the index of the server that becomes the current one.
GKAgent rebuildFromGKList(size_t currentServer);

void storeServerInUse(const CDSIPAddress& address);  // for screens, reports and the login at the backup server
