#include "manager/provisioning/provenSettings.h"

#include <algorithm>

#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"

namespace {

constexpr DATA_TAG PROVEN_SETTINGS[] = {
    // The server
    eDATA_NVHTTPSRVR, eDATA_NVTLSSRVR, eDATA_SIG,

    // What the phone asks of it
    eDATA_FIPS_ENABLED, eDATA_OCSP_ACCEPT_UNK, eDATA_OCSP_ENABLED, eDATA_OCSP_METHOD, eDATA_OCSP_NONCE, eDATA_OCSP_URI,
    eDATA_OCSP_URI_PREF, eDATA_TLS_SECURE_RENEG, eDATA_TLS_VERSION, eDATA_TLSSRVRVERIFYID, eDATA_NVTLSSRVRVERIFYIDSET,

    // The phone's own certificate
    eDATA_MYCERTCAID, eDATA_MYCERTCN, eDATA_MYCERTDN, eDATA_MYCERTKEYUSAGE, eDATA_MYCERTURL, eDATA_PKCS12URL,

    // The tunnel
    eDATA_NVSGIP, eDATA_NVVPNMODE};

}  // namespace

bool needsTls(const std::string& name, const std::string& value) {
    const DATA_TAG tag = getTagByName(name);
    return std::ranges::count(PROVEN_SETTINGS, tag) != 0 && settingAsText(tag) != value &&
           isGivenByTls(TrustList::authorities);
}
