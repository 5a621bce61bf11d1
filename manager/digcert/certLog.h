// The console lines of certificate management.
#pragma once

#include <optional>

void cmt_log(const char* format, ...) __attribute__((format(printf, 1, 2)));

// The same, for a routine that gives up: `return cmt_fail("Nonce mismatch");`
std::nullopt_t cmt_fail(const char* format, ...) __attribute__((format(printf, 1, 2)));
