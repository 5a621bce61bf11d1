// Reads the name of a software image. It tells the family of phones and the version: "FW_H_53x2_K6_7105_01.bin".
#pragma once

#include <optional>
#include <string>

// Answers the version, such as "6_7105_01". None when the name is not that of an image for this family of phones.
std::optional<std::string> versionInImageName(const std::string& name);
