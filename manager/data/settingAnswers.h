// What lower folders ask of the settings: the process entry hands these to their questions.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

TlvSetting settingOfRecord(TLV_Tag tag);  // to tlvSetting
NameServers nameServersInUse();           // to phoneNameServers
