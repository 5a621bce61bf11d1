// Fetches the language files that the settings name from the file server.
#pragma once

#include <functional>
#include <string>

#include "platform/questions/question.h"

// Call it after the settings have been downloaded. True: at least one file has come. If a file cannot be fetched or
// read, the phone keeps the one that it has.
bool downloadLanguageFiles();
void showDownloadedLanguage();  // shows a new file at once, if it holds the language that the display should have

// Fetches a file from the file server, and hands its content to the reader. The reader returns false if it cannot use
// the content. Returns whether a file has come that the reader can use.
using LanguageReader = std::function<bool(const std::string& content)>;
inline Question<bool(const std::string& name, const LanguageReader&)> fetchLanguageFile{"http_getFile"};
