// The screen that tells the user which certificate is about to expire.
#pragma once

#include <openssl/types.h>

#include <functional>
#include <string>

// Shows the screen, and waits until the user closes it, `stillExpires` answers false (the phone may have had a wrong
// time), or the calling task is to end.
void showExpiryScreen(const X509* certificate, const std::function<bool()>& stillExpires);
std::string expiryText(const X509* certificate);  // the end of its validity in local time, like "2027-01-31:T12:00:00"
