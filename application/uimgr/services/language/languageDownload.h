// Fetches the language files that the settings name from the file server.
#pragma once

#include <functional>
#include <string>

#include "platform/questions/question.h"

// After the settings were downloaded. A file that cannot be had, or is broken, leaves the one that the phone has.
void downloadLanguageFiles();

// A file of the server in use, by its name, for whom it may concern; that one says whether it can be read.
using LanguageReader = std::function<bool(const std::string& content)>;
inline Question<bool(const std::string& name, const LanguageReader&)> fetchLanguageFile{"http_getFile"};
