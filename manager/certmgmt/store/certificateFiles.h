// Reads and writes the files of the certificate directory. `name` is always a name without a path. Other users of the
// machine cannot read these files.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/files/phonePath.h"

MachinePath cmt_make_path(const std::string& name);                       // the whole path of the file
std::optional<std::string> readCertificateFile(const std::string& name);  // none: the file is missing or empty
// False: the file keeps its old content, or may fall back to it after a power failure.
bool writeCertificateFile(const std::string& name, std::string_view content);
bool removeCertificateFile(const std::string& name);  // false: there was no such file, or it cannot be removed
std::vector<std::string> certificateFilesBeginning(std::string_view prefix);
