// Prints lines of certificate management on the console, with "Cert: " in front.
#pragma once

#include <optional>

void cmt_log(const char* format, ...) __attribute__((format(printf, 1, 2)));

// The same for a function that fails and has no result: `return cmt_fail("Nonce mismatch");`. Also clears OpenSSL's
// errors.
std::nullopt_t cmt_fail(const char* format, ...) __attribute__((format(printf, 1, 2)));
