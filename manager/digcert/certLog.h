// Prints lines of certificate management on the console, with "Cert: " in front.
#pragma once

#include <optional>

void cmt_log(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Prints the line, clears OpenSSL's error queue, and returns std::nullopt, the result of a function that has failed:
// `return cmt_fail("Nonce mismatch");`.
std::nullopt_t cmt_fail(const char* format, ...) __attribute__((format(printf, 1, 2)));
