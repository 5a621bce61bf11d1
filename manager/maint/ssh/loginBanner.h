// The text that the SSH server shows before a login.
#pragma once

#include <string>

// Gets the text from that URL. If the web server does not deliver it, the text that was fetched last stays. Without a
// URL the phone's own text is used. False: the text cannot be saved.
bool setLoginBanner(const std::string& url);
