#include "manager/certmgmt/store/importedCertificate.h"

#include "manager/certmgmt/phoneIdentity.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/data/setting.h"

namespace {

const std::string PREFIX = "pkcs12_";

}  // namespace

std::string PKCS12_GetUrl() {
    return cmt_xlate_keywords(setting<eDATA_PKCS12URL>());
}

std::string PKCS12_GetFileName() {
    const std::string url = PKCS12_GetUrl();
    return PREFIX + url.substr(url.rfind('/') + 1);
}

bool PKCS12_DoValidation(std::string_view file) {
    const std::string password = setting<eDATA_PKCS12PWD>();
    const auto entry = password.empty() ? std::nullopt : readMyCert(file, password);
    if (entry)
        useMyCert(entry);
    else
        setSetting<eDATA_PKCS12PWD>("");
    return entry.has_value();
}

bool useImportedCertificate() {
    const auto file = PKCS12_GetUrl().empty() ? std::nullopt : readCertificateFile(PKCS12_GetFileName());
    if (file && PKCS12_DoValidation(*file))
        return true;
    const std::vector<std::string> stale = certificateFilesBeginning(PREFIX);
    for (const std::string& name : stale)
        removeCertificateFile(name);
    if (!stale.empty()) {
        setSetting<eDATA_PKCS12PWD>("");
        retrieve_mycerts();
    }
    return false;
}
