// Fetches from the file server the language files that the settings name.
#pragma once

#include <functional>
#include <string>

#include "platform/delegates/delegate.h"

// Call it after the settings have been downloaded. True: at least one file has come. A file that has come is usually
// not fetched again. If a file cannot be fetched or read, the phone keeps the one that it has.
bool downloadLanguageFiles();
// Call it after downloadLanguageFiles(), if that has returned true or the phone is still starting. Reads the files
// again, and shows the language that the display should have: its file may have come only now.
void showDownloadedLanguage();

// Fetches a file from the file server for the reader, which returns whether it can use the content.
// False: no file has come now, or the reader cannot use it.
using LanguageReader = std::function<bool(const std::string& content)>;
inline Delegate<bool(const std::string& name, const LanguageReader&)> fetchLanguageFile{"http_getFile"};
