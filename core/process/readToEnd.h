// Reads an open file from its current position to its end.
#pragma once

#include <optional>
#include <string>

std::optional<std::string> readToEnd(int file);  // returns std::nullopt if reading fails
