// Reads scripts (scriptLanguage.h) and applies what they set. These are two steps, since it may do more harm to apply
// some of the scripts than none: read all of them first, then apply their lines.
#pragma once

#include <functional>
#include <vector>

#include "core/process/fastMode.h"
#include "manager/data/dataTag.h"

using SettingLines = std::vector<FastMode::SettingLine>;  // the name and value of each SET, in their order

// A line that does not do what its writer may expect.
struct ScriptWarning {
    std::string line;     // without its value, which may be secret
    std::string problem;  // empty: the phone refuses a setting of that name, or with that value
};

// Shared by a script and all scripts that it names with GET.
struct ScriptContext {
    // Fetches and reads the script that a GET names, with this same context. True: the script with the GET ends there.
    // False: the other script cannot be had, and the one with the GET goes on.
    std::function<bool(const std::string& name)> getScript;
    SettingLines linesSet;
    std::vector<ScriptWarning> warnings;
};
void readScript(std::string_view text, ScriptContext& context);  // adds to linesSet and warnings, and sets nothing

// The value that `setting` will have after these lines, provided that the phone does not refuse the value.
std::string valueAfter(const SettingLines& lines, DATA_TAG setting);

std::vector<ScriptWarning> applyLines(const SettingLines& lines);  // sets them, and answers those that are refused
// To the log and the screen that lists refused settings.
void reportWarnings(const std::vector<ScriptWarning>& warnings);

// Reads and applies a single script, and reports its warnings. A GET in it fetches nothing, and ends the script.
void IPTrunScript(std::string_view text);
