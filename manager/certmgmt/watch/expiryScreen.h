// The screen that names a certificate which is about to expire.
#pragma once

#include <openssl/types.h>

#include <functional>
#include <string>

// Returns once the user has seen it, or it is true no more.
void showExpiryScreen(const X509* certificate, const std::function<bool()>& isTrue);
std::string expiryText(const X509* certificate);
