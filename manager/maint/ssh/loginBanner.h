// The text that the SSH server shows before a login.
#pragma once

#include <string>

// Fetches the text from `url`, and saves it. If the web server does not deliver it, the former text stays. If there is
// no former text, or `url` is no web address, the phone's own text is saved. False: the text cannot be saved.
bool setLoginBanner(const std::string& url);
