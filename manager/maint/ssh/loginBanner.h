// The text that the SSH server shows before a login.
#pragma once

#include <string>

// Fetches the text from this URL. If the web server does not deliver it, the former text stays. Without a former
// text, or if `url` is no web address, the phone's own text is used. False: the text cannot be saved.
bool setLoginBanner(const std::string& url);
