// Fetches the language files that the settings name from the file server.
#pragma once

#include <functional>
#include <string>

#include "platform/questions/question.h"

// After the settings were downloaded; answers whether any has come. A file that cannot be had, or is broken, leaves the
// one that the phone has.
bool downloadLanguageFiles();
void showDownloadedLanguage();  // if it is the user's, or else that of the phone

// A file of the server in use, by its name, for whom it may concern; that one says whether it can be read.
using LanguageReader = std::function<bool(const std::string& content)>;
inline Question<bool(const std::string& name, const LanguageReader&)> fetchLanguageFile{"http_getFile"};
