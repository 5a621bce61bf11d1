// What the SSH server says before a login.
#pragma once

#include <string>

// The file behind the URL, or the phone's own text. False: there is neither.
bool setLoginBanner(const std::string& url);
