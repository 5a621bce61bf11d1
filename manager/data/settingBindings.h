// Binds the delegates by which lower folders use settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

class CServerList;

void bindSettingsDelegates();  // call it once, at the start

// Bound to the delegate tlvSetting: the setting that a record of this tag holds. An empty name: it holds none.
TlvSetting settingOfRecord(TLV_Tag tag);
NameServers nameServersInUse();  // bound to the delegate phoneNameServers
// For resolveName(): the servers of `list` whose address is known. NameServers explains `domain` and `askedFrom`.
NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t askedFrom = 0);
