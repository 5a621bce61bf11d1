// The phone's own certificate from a PKCS#12 file that PKCS12URL names. The phone stores the file as it has come, and
// its password in the settings.
#pragma once

#include <string>

std::string PKCS12_GetUrl();  // PKCS12URL, its variables replaced: a URL, or a name on the file server; empty: no file

// Opens the content of a file. True: its certificate is the phone's until the next start, and the settings have this
// password. False: the password is wrong or empty, or the file is damaged.
bool PKCS12_DoValidation(std::string_view file, const std::string& password);

// Stores the file for later starts, in place of all others. If that fails, the next start fetches it again.
void storeImportedFile(std::string_view file);

enum class ImportedFile {
    none,    // PKCS12URL is empty, or no stored file can be used. All stored files are now deleted
    former,  // a file that PKCS12URL named before; it serves until the wanted file has come
    wanted,  // a file with the name in PKCS12URL, whatever its folder
};
// Uses the certificate of a stored file, if there is one. The result tells which.
ImportedFile useImportedCertificate();
