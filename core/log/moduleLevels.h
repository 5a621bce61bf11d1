// Reads the file "LMM.config", which sets what each module of the module logger (moduleLogger.h) prints.
#pragma once

#include <array>
#include <istream>
#include <optional>
#include <string>

#include "core/log/moduleLogger.h"
#include "platform/tables/rowFor.h"

struct ModuleLevel {
    std::string name;         // from the file; shown only in dumps (dumper.h)
    int minimumPriority = 0;  // messages below this LMM_Priority are not printed
};

constexpr int MODULE_COUNT = enumeratorCount<LMM_ModuleId>();
// Indexed by LMM_ModuleId. std::nullopt if the module prints nothing.
using ModuleLevels = std::array<std::optional<ModuleLevel>, MODULE_COUNT>;

// Ignores malformed lines, and reports them on the console.
ModuleLevels readModuleLevels(std::istream& file);

// Returns the text for a phone without this file: every module prints all messages except LMM_PRIO_WIRE.
std::string defaultModuleLevels();
