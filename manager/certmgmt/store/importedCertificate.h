// A certificate of the phone that came as a PKCS#12 file from the file server. The file is kept as it came, and its
// password in the settings.
#pragma once

#include <string>

std::string PKCS12_GetUrl();       // with the phone's identity filled in; empty: there is to be none
std::string PKCS12_GetFileName();  // in the certificate directory

// With the password of the settings, which is forgotten when it is wrong. True: it is the phone's certificate now.
bool PKCS12_DoValidation(std::string_view file);

// The file of an earlier start, if the settings still name it and its password holds; all others are removed.
bool useImportedCertificate();
