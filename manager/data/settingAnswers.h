// Answers the questions of lower folders about settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

class CServerList;

void answerSettingsQuestions();  // call it once, at the start

// The answer to the question tlvSetting: the setting that a record of this tag holds. An empty name: it holds none.
TlvSetting settingOfRecord(TLV_Tag tag);
NameServers nameServersInUse();  // the answer to the question phoneNameServers
// For resolveName(): the servers of `list` whose address is known. NameServers explains `domain` and `askedFrom`.
NameServers nameServersOf(const CServerList& list, const std::string& domain, uint32_t askedFrom = 0);
