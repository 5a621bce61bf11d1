// The call servers in the settings. There are three lists: that of the administrator (MCIPADD), the one in use, and the
// saved one, which outlives a restart.
#pragma once

#include <optional>
#include <vector>

#include "manager/data/setting.h"
#include "manager/ras/failover/gkAgent.h"

// An address for each entry of the list. It is empty for a name whose address the phone does not know.
std::vector<CDSIPAddress> addressesIn(SettingOf<SERVER_LIST_DATA> list);

GKAgent loadConfiguredServers();  // the administrator's list; the list in use stays as it is

void storeLists(const GKAgent& servers);  // as the list in use
void saveLists();                         // makes the list in use the saved one, too

// The saved list, with its first backup server as the current one. It becomes the list in use. None: it has main
// servers at most.
std::optional<GKAgent> loadSavedAGL();

// Adds the saved list to the list in use. Each of the first 37 addresses becomes a server, and the next 37 become their
// second addresses. `currentServer`: the index, from 0, of the server that becomes the current one.
GKAgent rebuildFromGKList(size_t currentServer);

void storeServerInUse(const CDSIPAddress& address);  // for screens, reports and the login at the backup server
