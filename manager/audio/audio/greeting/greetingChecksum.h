// The checksum of an agent's greeting, SHA-256 in Base64, by which backup and restore detect whether it has changed.
#pragma once

#include <optional>
#include <string>
#include <string_view>

// Returns std::nullopt if the computation fails. An empty greeting has a checksum, too.
std::optional<std::string> Greeting_ChecksumBuf(std::string_view greeting);
// Returns the checksum of a file. Also returns std::nullopt if the file is missing or empty.
std::optional<std::string> Greeting_Checksum(const std::string& path);
