// Answers the questions of lower folders about settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

class CServerList;

void answerSettingsQuestions();

TlvSetting settingOfRecord(TLV_Tag tag);  // the answer to the question tlvSetting
NameServers nameServersInUse();           // the answer to the question phoneNameServers
// `askedFrom`: the phone's own address for the questions to these servers; 0: any.
NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t askedFrom = 0);
