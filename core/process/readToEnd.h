// Reads an open file from its present position to its end.
#pragma once

#include <optional>
#include <string>

std::optional<std::string> readToEnd(int file);  // none: reading has failed
