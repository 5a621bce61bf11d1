// Sets TPSLIST as a settings script would. `list`: servers with commas between them.
#pragma once

#include <string>

#include "manager/provisioning/applyVariable.h"

inline void trustServers(const std::string& list) {
    IPTapplyVariable("TPSLIST", list, SET_BY_SETTINGS_FILE);
}
