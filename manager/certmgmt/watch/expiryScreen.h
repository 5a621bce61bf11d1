// The screen that names a certificate which is about to expire.
#pragma once

#include <openssl/types.h>

#include <string>

void showExpiryScreen(const X509* certificate);  // returns once the user has seen it
std::string expiryText(const X509* certificate);
