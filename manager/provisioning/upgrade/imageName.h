// The name of a software image says for which phones it is, and its version: "FW_H_53x2_K6_7105_01.bin".
#pragma once

#include <optional>
#include <string>

// None, with a line on the console, for a name that is not that of an image for this family of phones.
std::optional<std::string> versionInImageName(const std::string& name);
