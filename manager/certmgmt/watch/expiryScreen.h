// The screen that tells the user which certificate is about to expire.
#pragma once

#include <openssl/types.h>

#include <functional>
#include <string>

// Returns when the user has pressed "Cancel", or when `isTrue` answers that the warning no longer applies.
void showExpiryScreen(const X509* certificate, const std::function<bool()>& isTrue);
std::string expiryText(const X509* certificate);  // the end of its validity, like "2027-01-31:T12:00:00"
