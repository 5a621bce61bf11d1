// Which options the administrator leaves to the user.
#pragma once

#include "manager/data/setting.h"

// The bits of OPSTAT.
enum OptionRight { MAY_LOG_OFF = 1, MAY_SEE_NETWORK = 2, MAY_CHANGE_SETTINGS = 4 };

inline bool hasRight(OptionRight right) {
    return setting<eDATA_OPSTAT>() & right;
}

// OPSTATCC keeps the settings in the menu of a call centre whatever OPSTAT says, for the sake of the backup.
inline bool callCentreKeepsSettings() {
    return setting<eDATA_CALLCTRSTAT>() == 1 && setting<eDATA_OPSTATCC>() == 1;
}

inline bool agentMayOnlyBackUp() {
    return callCentreKeepsSettings() && !hasRight(MAY_SEE_NETWORK) && !hasRight(MAY_CHANGE_SETTINGS);
}
