// Parses the file name of a software image, which contains the phone family and the version.
#pragma once

#include <optional>
#include <string>

// Returns the version, for example "6_7105_01" for "FW_H_53x2_K6_7105_01.bin", or std::nullopt if the image is not for
// this phone family.
std::optional<std::string> versionFromImageName(const std::string& name);
