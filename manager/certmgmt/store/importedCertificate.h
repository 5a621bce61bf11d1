// A certificate of the phone that came as a PKCS#12 file from the file server. The file is kept as it came, and its
// password in the settings.
#pragma once

#include <string>

std::string PKCS12_GetUrl();  // with the phone's identity filled in; empty: there is to be none

// True: it is the phone's certificate now, and the settings have this password.
bool PKCS12_DoValidation(std::string_view file, const std::string& password);
void keepImportedFile(std::string_view file);  // in place of all others. If not, the next start asks for it again

enum class ImportedFile { none, former, wanted };

// The file of an earlier start. One that the settings no longer name serves until the other has come.
ImportedFile useImportedCertificate();
