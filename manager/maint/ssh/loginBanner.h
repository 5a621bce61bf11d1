// What the SSH server says before a login.
#pragma once

#include <string>

// The file behind the URL, as it has last come, or the phone's own text, if it has one. False: it cannot be written.
bool setLoginBanner(const std::string& url);
