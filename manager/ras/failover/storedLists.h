// The call servers in the settings: those of the administrator, the list in use, and its copy for the next start.
#pragma once

#include <optional>
#include <vector>

#include "manager/data/setting.h"
#include "manager/ras/failover/gkAgent.h"

// One for each entry, empty for an entry that the phone cannot reach.
std::vector<CDSIPAddress> addressesIn(SettingOf<SERVER_LIST_DATA> list);

GKAgent loadConfiguredServers();

void storeLists(const GKAgent& servers);  // as the list in use
void saveLists();                         // the list in use, for the next start

// The saved list with its backup servers, at the first of them; none when it has none.
std::optional<GKAgent> loadSavedAGL();

// The addresses in use and the saved ones, each as a server of its own.
GKAgent rebuildFromGKList(size_t currentServer);

void storeServerInUse(const CDSIPAddress& address);
