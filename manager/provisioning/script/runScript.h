// Lets a script (scriptLanguage.h) act on the phone's settings.
#pragma once

#include <functional>
#include <vector>

#include "core/process/fastMode.h"

// What a script shares with those that it gets.
struct ScriptContext {
    // Fetches and runs one; false: it cannot be had. Without it a GET fetches nothing, and ends its script.
    std::function<bool(const std::string& name)> getScript;
    std::vector<FastMode::SettingLine> linesSet;
    bool isOnlyRead = false;  // and sets nothing: linesSet tells what it would
    bool isPlain = false;     // has come without TLS, and may be anybody's
};

void IPTrunScript(std::string_view text, ScriptContext& context);
