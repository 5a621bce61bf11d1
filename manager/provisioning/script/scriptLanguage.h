// The language of upgrade and settings scripts. Whatever else a line says is left out.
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
    // Of a line that does something else than its writer may think. It is named without its value, which may be secret.
    std::function<void(const std::string& line, const char* problem)> warn = [](const auto&, const char*) {};
};

void interpretScript(std::string_view text, const ScriptActions& actions);

// Whether it has any command or comment. A server in trouble sends a page or a line of text in the place of a script,
// some editors write UTF-16: taken for a script, that would say that nothing is to be set.
bool isScript(std::string_view text);
