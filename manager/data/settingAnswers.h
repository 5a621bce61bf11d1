// Answers the questions of lower folders about settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

class CServerList;

void answerSettingsQuestions();

TlvSetting settingOfRecord(TLV_Tag tag);  // the answer to the question tlvSetting
NameServers nameServersInUse();           // the answer to the question phoneNameServers
// `askedFrom`: the own address from which the phone asks these servers; 0: any.
NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t askedFrom = 0);
