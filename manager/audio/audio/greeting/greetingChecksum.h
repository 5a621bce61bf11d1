// By which backup and restore tell whether a greeting has changed: its SHA-256 digest in Base64.
#pragma once

#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> Greeting_ChecksumBuf(std::string_view greeting);
std::optional<std::string> Greeting_Checksum(const std::string& path);  // none for a missing or empty file
