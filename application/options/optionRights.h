// The options that the administrator allows the user.
#pragma once

#include "manager/data/setting.h"

enum OptionRight { MAY_LOG_OFF = 1, MAY_SEE_NETWORK = 2, MAY_CHANGE_SETTINGS = 4 };  // the bits of the setting OPSTAT

inline bool hasRight(OptionRight right) {
    return setting<eDATA_OPSTAT>() & right;
}

// In a call centre, the setting OPSTATCC can keep "Options & Settings" in the menu regardless of OPSTAT, since agents
// need it to back up their greetings.
inline bool callCentreKeepsSettings() {
    return setting<eDATA_CALLCTRSTAT>() == 1 && setting<eDATA_OPSTATCC>() == 1;
}

// Returns true if "Options & Settings" only offers the backup. Returns false for agents with MAY_SEE_NETWORK, who can
// change at least some settings there even without MAY_CHANGE_SETTINGS.
inline bool agentMayOnlyBackUp() {
    return callCentreKeepsSettings() && !hasRight(MAY_SEE_NETWORK) && !hasRight(MAY_CHANGE_SETTINGS);
}
