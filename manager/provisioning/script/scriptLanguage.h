// Interprets the language of upgrade and settings scripts. Lines that are no command are left out.
//
//     SET MCIPADD 10.0.0.1,10.0.0.2
//     IF $MODEL4 SEQ 5341 GOTO LARGE      continues behind the label LARGE further down
//     GOTO END
//     # LARGE                             a label, whatever follows the name. Without the blank: a comment
//     GET large.txt                       continues in that script instead, if the server has it
//     # END
//
// If the label does not follow the GOTO, the rest of the script is left out.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// What the interpreter calls for each command. The names of settings come in capitals.
struct ScriptActions {
    std::function<void(const std::string& name, const std::string& value)> set;
    std::function<bool(const std::string& name, const std::string& value)> equals;  // for IF
    // For GET: runs that script. True ends the present one; false, when the script cannot be had, continues it.
    std::function<bool(const std::string& script)> get;
    // Called for a line that does not do what its writer may expect. `line` is without the value, which may be secret.
    std::function<void(const std::string& line, const char* problem)> warn = [](const auto&, const char*) {};
};

void interpretScript(std::string_view text, const ScriptActions& actions);

// True: the text has at least one command or comment, and is no web page. A server in trouble may send a web page or an
// error message in place of a script, and some editors write UTF-16. As a script, such a text would reset all settings.
bool isScript(std::string_view text);
