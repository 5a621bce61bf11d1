// Sets TPSLIST as a settings file would. `list` is a comma-separated list of servers.
#pragma once

#include <string>

#include "manager/provisioning/applyVariable.h"

inline void trustServers(const std::string& list) {
    IPTapplyVariable("TPSLIST", list, SET_BY_SETTINGS_FILE);
}
