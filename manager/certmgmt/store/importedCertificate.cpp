/*
 * Puts the certificate of a PKCS#12 file into use and keeps the file for later starts. Stored
 * files share a prefix, which is how old ones are found, and one password in the settings opens
 * them. When none can be used, control returns to the SCEP certificate of deviceCertificate.h.
 */
#include "manager/certmgmt/store/importedCertificate.h"

#include <algorithm>
#include <utility>

#include "manager/certmgmt/phoneIdentity.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/data/setting.h"

namespace {

const std::string PREFIX = "pkcs12_";

std::string configuredFileName() {
    const std::string url = PKCS12_GetUrl();
    // For "certs/phone.p12" this gives "pkcs12_phone.p12". Without a slash, npos + 1 is 0 and the
    // whole name is used.
    return PREFIX + url.substr(url.rfind('/') + 1);
}

}  // namespace

std::string PKCS12_GetUrl() {
    return cmt_xlate_keywords(setting<eDATA_PKCS12URL>());
}

bool PKCS12_DoValidation(std::string_view file, const std::string& password) {
    auto entry = password.empty() ? std::nullopt : readMyCert(file, password);
    if (!entry)
        return false;
    // An imported file may have any friendly name. If that were taken for a SCEP server, the phone would soon replace
    // the imported certificate with one from there.
    entry->url = entry->caIdentifier = "";
    setMyCertInMemory(std::move(entry));
    return setSetting<eDATA_PKCS12PWD>(password);
}

void storeImportedFile(std::string_view file) {
    const std::string configured = configuredFileName();
    if (!writeCertificateFile(configured, file))
        return;
    // Older files are deleted only after the new one has been written, so a failed write leaves
    // them usable.
    for (const std::string& name : certificateFilesBeginning(PREFIX))
        if (name != configured)
            removeCertificateFile(name);
}

ImportedFile useImportedCertificate() {
    const std::string configured = configuredFileName(), password = setting<eDATA_PKCS12PWD>();
    std::vector<std::string> storedFiles = certificateFilesBeginning(PREFIX);
    // Puts the configured file first, so that find_if tries it before older ones.
    std::ranges::partition(storedFiles, [&](const std::string& name) { return name == configured; });
    // Has a side effect: a file that passes is already in use, and the search stops there.
    const auto isUsable = [&](const std::string& name) {
        const auto file = readCertificateFile(name);
        return file && PKCS12_DoValidation(*file, password);
    };
    const auto usable = PKCS12_GetUrl().empty() ? storedFiles.end() : std::ranges::find_if(storedFiles, isUsable);
    if (usable != storedFiles.end())
        return *usable == configured ? ImportedFile::configured : ImportedFile::previous;
    for (const std::string& name : storedFiles)
        removeCertificateFile(name);
    // Still holds the names of the files just deleted. If there were none, the password and the
    // current certificate stay as they are.
    if (!storedFiles.empty()) {
        setSetting<eDATA_PKCS12PWD>("");
        retrieve_mycerts();
    }
    return ImportedFile::none;
}
