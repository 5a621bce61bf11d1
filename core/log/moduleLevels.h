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
    std::string name;
    int minimumPriority = 0;  // messages below this LMM_Priority are not printed
};

constexpr int MODULE_COUNT = enumeratorCount<LMM_ModuleId>();
// By LMM_ModuleId. Nothing: the module prints no messages.
using ModuleLevels = std::array<std::optional<ModuleLevel>, MODULE_COUNT>;

// Faulty lines are printed on the console and ignored.
ModuleLevels readModuleLevels(std::istream& file);

// The text for a phone that has no such file yet: every module prints all its messages, but for LMM_PRIO_WIRE.
std::string defaultModuleLevels();
