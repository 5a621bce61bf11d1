// What "LMM.config" says: the modules that may log and the least priority of each.
#pragma once

#include <array>
#include <istream>
#include <optional>
#include <string>

#include "core/log/moduleLogger.h"
#include "platform/tables/rowFor.h"

struct ModuleLevel {
    std::string name;
    int minimumPriority = 0;
};

constexpr int MODULE_COUNT = enumeratorCount<LMM_ModuleId>();
using ModuleLevels = std::array<std::optional<ModuleLevel>, MODULE_COUNT>;

// Faults of the file are printed with their line; the other lines count.
ModuleLevels readModuleLevels(std::istream& file);

// The text of a first file, in which every module logs all but what it says to its peers.
std::string defaultModuleLevels();
