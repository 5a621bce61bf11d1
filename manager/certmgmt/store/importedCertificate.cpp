#include "manager/certmgmt/store/importedCertificate.h"

#include <algorithm>
#include <utility>

#include "manager/certmgmt/phoneIdentity.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/data/setting.h"

namespace {

const std::string PREFIX = "pkcs12_";

std::string nameOfWantedFile() {
    const std::string url = PKCS12_GetUrl();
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
    const std::string wanted = nameOfWantedFile();
    if (!writeCertificateFile(wanted, file))
        return;
    for (const std::string& name : certificateFilesBeginning(PREFIX))
        if (name != wanted)
            removeCertificateFile(name);
}

ImportedFile useImportedCertificate() {
    const std::string wanted = nameOfWantedFile(), password = setting<eDATA_PKCS12PWD>();
    std::vector<std::string> kept = certificateFilesBeginning(PREFIX);
    std::ranges::partition(kept, [&](const std::string& name) { return name == wanted; });
    const auto holds = [&](const std::string& name) {
        const auto file = readCertificateFile(name);
        return file && PKCS12_DoValidation(*file, password);
    };
    const auto good = PKCS12_GetUrl().empty() ? kept.end() : std::ranges::find_if(kept, holds);
    if (good != kept.end())
        return *good == wanted ? ImportedFile::wanted : ImportedFile::previous;
    for (const std::string& name : kept)
        removeCertificateFile(name);
    if (!kept.empty()) {
        setSetting<eDATA_PKCS12PWD>("");
        retrieve_mycerts();
    }
    return ImportedFile::none;
}
