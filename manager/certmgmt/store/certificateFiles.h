// The files of the certificate directory, by their plain names. Only the phone's own user can read them.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/files/phonePath.h"

MachinePath cmt_make_path(const std::string& name);
std::optional<std::string> readCertificateFile(const std::string& name);
bool writeCertificateFile(const std::string& name, std::string_view content);  // whole, or it stays as it was
bool removeCertificateFile(const std::string& name);                           // false also when there was none
std::vector<std::string> certificateFilesBeginning(std::string_view prefix);
