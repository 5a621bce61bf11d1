// Downloads the language files that the settings name from the file server.
#pragma once

#include <functional>
#include <string>

#include "platform/delegates/delegate.h"

// Call after the settings have been downloaded. Returns true if at least one new file has been stored. Files are
// usually not downloaded again. If a file is not available or invalid, the phone keeps the existing one.
bool downloadLanguageFiles();
// Call after downloadLanguageFiles() if it has returned true or the phone is still starting. Reads the files again, and
// switches the display to its configured language, whose file may only now be available.
void showDownloadedLanguage();

// Downloads a file from the file server and passes it to the reader, which returns whether the content is valid.
// Returns false if no file has been downloaded or the reader has rejected it.
using LanguageReader = std::function<bool(const std::string& content)>;
inline Delegate<bool(const std::string& name, const LanguageReader&)> fetchLanguageFile{"http_getFile"};
