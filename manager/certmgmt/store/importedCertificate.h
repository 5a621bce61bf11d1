// The phone's own certificate from the PKCS#12 file that PKCS12URL names. The file is stored as downloaded, and its
// password in the settings.
#pragma once

#include <string>

// Returns PKCS12URL with "$MACADDR" and "$SERIALNO" replaced (phoneIdentity.h): a URL, or the name of a file on the
// file server. Empty if no file is configured.
std::string PKCS12_GetUrl();

// Decrypts the content of a PKCS#12 file. Its certificate is the phone's own until the next start. Saves the password
// in the settings. Returns false if the password is wrong or empty, or the file is corrupt.
bool PKCS12_DoValidation(std::string_view file, const std::string& password);

// Stores the file for later starts, and deletes all others. If that fails, the next start downloads it again.
void storeImportedFile(std::string_view file);

enum class ImportedFile {
    none,        // PKCS12URL is empty, or no stored file can be used; all stored files have been deleted
    previous,    // a file that PKCS12URL named before, used until the configured one has been downloaded
    configured,  // the file that PKCS12URL names; only the file name is compared, not the folder
};
// Uses the certificate of a stored file, if there is one, and returns which.
ImportedFile useImportedCertificate();
