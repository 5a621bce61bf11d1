// Fetches the language files that the settings name from the file server.
#pragma once

#include <optional>
#include <string>

#include "platform/questions/question.h"

// After the settings were downloaded. A file that cannot be had, or is broken, leaves the one that the phone has.
void downloadLanguageFiles();

// A file of the server in use, by its name; nothing when it cannot be had.
inline Question<std::optional<std::string>(const std::string&)> fetchLanguageFile{"http_getFile"};
