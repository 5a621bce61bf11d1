// Reads and writes the files in the certificate directory, which other users of the machine cannot read. `name` is
// always a file name without a path.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/files/phonePath.h"

MachinePath cmt_make_path(const std::string& name);  // returns the full path of the file
// Returns std::nullopt if the file is missing or empty.
std::optional<std::string> readCertificateFile(const std::string& name);
// Returns false if the file has kept its old content, or may revert to it after a power failure.
bool writeCertificateFile(const std::string& name, std::string_view content);
bool removeCertificateFile(const std::string& name);  // returns false if it did not exist or cannot be removed
std::vector<std::string> certificateFilesBeginning(std::string_view prefix);
