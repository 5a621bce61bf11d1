// Binds the delegates through which lower folders use settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

class CServerList;

void bindSettingsDelegates();  // call once at startup

// Bound to the delegate tlvSetting: returns the setting that a record with this tag contains. The name is empty if it
// contains none.
TlvSetting settingOfRecord(TLV_Tag tag);
NameServers nameServersInUse();  // bound to the delegate phoneNameServers
// Returns the servers of `list` whose address is known, for resolveName(). `domain` and `sourceAddress` are as in
// NameServers.
NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t sourceAddress = 0);
