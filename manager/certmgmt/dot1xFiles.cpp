#include "manager/certmgmt/dot1xFiles.h"

#include "core/process/directories.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/digcert/encoding.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace {

// Writes to a RAM disk, not to flash, because the key is not encrypted. Returns the path, or an empty string on
// failure.
std::string writeFile(const char* name, const std::string& content) {
    const std::string path = std::string("/run/8021X/") + name;
    mkdirParents(path);
    return !content.empty() && atomicWrite(phonePath(path), content) ? phonePath(path) : std::string();
}

}  // namespace

Dot1xCertificates writeDot1xFiles() {
    const auto own = cmt_get_mycert();
    if (!own)
        return {};
    return {.certificate = writeFile("cert.pem", dc_x509_to_pem({own->certificate})),
            .privateKey = writeFile("key.pem", dc_pkey_to_pem(own->key)),
            .trustedCas = writeFile("trust_cert.pem", dc_x509_to_pem(cmt_get_trustcerts_list(TrustList::authorities)))};
}
