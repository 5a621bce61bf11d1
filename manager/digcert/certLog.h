// Prints lines about certificates on the console, prefixed with "Cert: ".
#pragma once

#include <optional>

void cmt_log(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Prints the line, clears OpenSSL's error queue, and returns std::nullopt, so that functions can fail with
// `return cmt_fail("Nonce mismatch");`.
std::nullopt_t cmt_fail(const char* format, ...) __attribute__((format(printf, 1, 2)));
