// The language of upgrade and settings scripts. Whatever else a line says is ignored.
//
//     SET MCIPADD 10.0.0.1,10.0.0.2
//     IF $MODEL4 SEQ 5341 GOTO LARGE      only forwards
//     GOTO END
//     # LARGE                             a label
//     GET large.txt                       ends this script, if that one can be had
//     # END
#pragma once

#include <functional>
#include <string>
#include <string_view>

// Names come in capitals.
struct ScriptActions {
    std::function<void(const std::string& name, const std::string& value)> set;
    std::function<bool(const std::string& name, const std::string& value)> equals;
    std::function<bool(const std::string& script)> get;
};

void interpretScript(std::string_view text, const ScriptActions& actions);
