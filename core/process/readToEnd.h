// All that an open file still holds.
#pragma once

#include <optional>
#include <string>

std::optional<std::string> readToEnd(int file);  // nothing when a read fails: never a part for the whole
