// What lower folders ask of the settings.
#pragma once

#include "core/files/tlvDump.h"
#include "platform/network/nameResolver.h"

void answerSettingsQuestions();

TlvSetting settingOfRecord(TLV_Tag tag);  // to tlvSetting
NameServers nameServersInUse();           // to phoneNameServers
