// Interprets the language of upgrade and settings scripts. Unknown commands are ignored.
//
//     SET MCIPADD 10.0.0.1,10.0.0.2
//     IF $MODEL4 SEQ 5341 GOTO LARGE      continues after the label LARGE further down
//     GOTO END
//     # LARGE                             a label; the rest of the line is ignored. Without the blank it is a comment
//     GET large.txt                       continues in that script instead, if the server has it
//     # END
//
// If the label does not follow the GOTO, the rest of the script is ignored.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// Callbacks for the commands. The names of settings are in upper case.
struct ScriptActions {
    std::function<void(const std::string& name, const std::string& value)> set;
    std::function<bool(const std::string& name, const std::string& value)> equals;  // for IF
    // For GET: runs that script. Returns true to end the current script, or false to continue it because the other is
    // not available.
    std::function<bool(const std::string& script)> get;
    // Called for a line that may not do what its author expects. `line` does not include the value, which may be a
    // secret.
    std::function<void(const std::string& line, const char* problem)> warn = [](const auto&, const char*) {};
};

void interpretScript(std::string_view text, const ScriptActions& actions);

// Returns true if the text has at least one command or comment, and is not a web page. A faulty server may send a web
// page or an error message instead of a script, and some editors write UTF-16. As a script, such a text would reset all
// settings.
bool isScript(std::string_view text);
