// What scripts (scriptLanguage.h) say, and how it reaches the phone's settings: only once all of them have been read,
// since half a script may be worse than none.
#pragma once

#include <functional>
#include <vector>

#include "core/process/fastMode.h"
#include "manager/data/dataTag.h"

using SettingLines = std::vector<FastMode::SettingLine>;

// A line that does something else than its writer may think.
struct ScriptSlip {
    std::string line;     // without its value
    std::string problem;  // empty: a setting of that name, or with that value, is refused
};

// What a script shares with those that it gets.
struct ScriptContext {
    // Fetches and reads one; false: it cannot be had.
    std::function<bool(const std::string& name)> getScript;
    SettingLines linesSet;
    std::vector<ScriptSlip> slips;
};
void readScript(std::string_view text, ScriptContext& context);

std::string settingAfter(const SettingLines& lines, DATA_TAG setting);  // as these lines will leave it

std::vector<ScriptSlip> applyLines(const SettingLines& lines);  // answers those that are refused
void tellOfSlips(const std::vector<ScriptSlip>& slips);         // in the log, and among the bad settings of the store

void IPTrunScript(std::string_view text);  // reads and applies one that stands alone: a GET only ends it
