// Parses scripts (scriptLanguage.h) and applies their settings. These are two steps, since applying only some of the
// scripts may do more harm than applying none: first parse all of them, then apply their lines.
#pragma once

#include <functional>
#include <vector>

#include "core/process/fastMode.h"
#include "manager/data/dataTag.h"

using SettingLines = std::vector<FastMode::SettingLine>;  // the name and value of each SET, in order

// A line that may not do what its author expects.
struct ScriptWarning {
    std::string line;     // without its value, which may be a secret
    std::string problem;  // empty if the phone rejects the name or the value of the setting
};

// Shared by a script and all scripts that it includes with GET.
struct ScriptContext {
    // Downloads and parses the script of a GET, with this same context. Returns true if the calling script ends there,
    // and false if the other script is not available and the calling script continues.
    std::function<bool(const std::string& name)> getScript;
    SettingLines linesSet;
    std::vector<ScriptWarning> warnings;
};
void readScript(std::string_view text, ScriptContext& context);  // adds to linesSet and warnings, but applies nothing

// Returns the value that `setting` will have after these lines, unless the phone rejects it.
std::string valueAfter(const SettingLines& lines, DATA_TAG setting);

// Applies the lines, and returns those that are rejected.
std::vector<ScriptWarning> applyLines(const SettingLines& lines);
// Writes the warnings to the log, and to the screen that lists rejected settings.
void reportWarnings(const std::vector<ScriptWarning>& warnings);

// Parses and applies a single script, and reports its warnings. A GET in it downloads nothing, and ends the script.
void IPTrunScript(std::string_view text);
