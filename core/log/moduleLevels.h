// Reads the file "LMM.config". It says for each module of the module logger (moduleLogger.h) which messages are
// printed.
#pragma once

#include <array>
#include <istream>
#include <optional>
#include <string>

#include "core/log/moduleLogger.h"
#include "platform/tables/rowFor.h"

struct ModuleLevel {
    std::string name;         // as the file calls the module. Only the dump of the phone's state shows it (dumper.h)
    int minimumPriority = 0;  // messages below this LMM_Priority are not printed
};

constexpr int MODULE_COUNT = enumeratorCount<LMM_ModuleId>();
// By LMM_ModuleId. Nothing: the module prints no messages.
using ModuleLevels = std::array<std::optional<ModuleLevel>, MODULE_COUNT>;

// Says on the console which lines are faulty, and ignores them.
ModuleLevels readModuleLevels(std::istream& file);

// The text for a phone that has no such file yet: every module prints all its messages except LMM_PRIO_WIRE.
std::string defaultModuleLevels();
