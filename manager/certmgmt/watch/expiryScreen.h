// The screen that warns the user that a certificate is about to expire.
#pragma once

#include <openssl/types.h>

#include <functional>
#include <string>

// Shows the screen, and blocks until the user closes it, `stillExpires` returns false (the phone's clock may have been
// wrong), or the calling task has been told to stop.
void showExpiryScreen(const X509* certificate, const std::function<bool()>& stillExpires);
std::string expiryText(const X509* certificate);  // its expiry date in local time, such as "2027-01-31:T12:00:00"
