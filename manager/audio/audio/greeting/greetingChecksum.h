// The checksum of an agent's greeting, by which backup and restore see whether it has changed: SHA-256 in Base64.
#pragma once

#include <optional>
#include <string>
#include <string_view>

// None: the computation has failed. An empty greeting has a checksum, too.
std::optional<std::string> Greeting_ChecksumBuf(std::string_view greeting);
// The checksum of a file. None also when the file is missing or empty.
std::optional<std::string> Greeting_Checksum(const std::string& path);
