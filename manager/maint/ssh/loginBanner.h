// The text that the SSH server shows before a login.
#pragma once

#include <string>

// Downloads the text from `url`, and saves it. If the download fails, the previous text is kept. If there is none, or
// `url` is not an HTTP or HTTPS URL, the default text is saved. Returns false if the text cannot be saved.
bool setLoginBanner(const std::string& url);
