// What lower folders ask of the settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

class CServerList;

void answerSettingsQuestions();

TlvSetting settingOfRecord(TLV_Tag tag);  // to tlvSetting
NameServers nameServersInUse();           // to phoneNameServers
NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t askedFrom = 0);
