// Reads the name of a software image, which tells the family of phones and the version.
#pragma once

#include <optional>
#include <string>

// Answers the version: "6_7105_01" for "FW_H_53x2_K6_7105_01.bin". None: it is no image for this family of phones.
std::optional<std::string> versionFromImageName(const std::string& name);
