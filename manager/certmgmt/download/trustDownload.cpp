#include "manager/certmgmt/download/trustDownload.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/digcert/encoding.h"
#include "manager/provisioning/download/upgradeAdaptor.h"

namespace {

// None for half a file, too.
Certificates certificatesIn(const std::string& pem) {
    const bool isCutOff = pem.rfind("-----BEGIN ") > pem.rfind("-----END ");
    return isCutOff ? Certificates() : loadCertChain(pem);
}

std::optional<Certificates> fetchAll(const FileNames& names, bool isAskedAgain) {
    Certificates all;
    for (const std::string& name : names) {
        const DownloadOutcome file = CKestrelUpgrade::getInstance().fetch(name, isAskedAgain);
        const Certificates some = certificatesIn(file.content.value_or(""));
        if (some.empty()) {
            if (!isAskedAgain)
                logFailure("%s: %s", name.c_str(),
                           file.content ? "Certificate file not in PEM format." : "Certificate download failed.");
            return std::nullopt;
        }
        all.insert(all.end(), some.begin(), some.end());
    }
    return all;
}

TrustDownload fetchWhatIsNew(const FileNames& names, TrustList list, TrustPart part, bool isAskedAgain) {
    const auto storedNames = retrieve_tc_fnames(list, part);
    if (storedNames && cmt_list_compare(*storedNames, names) && !trustedIn(list, part).empty())
        return TrustDownload::done;
    const auto certificates = fetchAll(names, isAskedAgain);
    return certificates && store_trustcerts(list, *certificates, names, part) ? TrustDownload::done
                                                                              : TrustDownload::awaited;
}

// From then on the list, if there is one, counts as given by TLS.
void takeAdditionsBack(TrustList list) {
    if (retrieve_tc_fnames(list, TrustPart::added) != FileNames())
        store_trustcerts(list, {}, {}, TrustPart::added);
}

TrustDownload add(FileNames names, TrustList list, bool isAskedAgain) {
    const FileNames given = retrieve_tc_fnames(list).value();
    std::erase_if(names, [&](const std::string& name) { return std::ranges::count(given, name) != 0; });
    if (!names.empty())
        return fetchWhatIsNew(names, list, TrustPart::added, isAskedAgain);
    takeAdditionsBack(list);
    return TrustDownload::done;
}

}  // namespace

TrustDownload cmt_process_tc_fnames(const std::string& text, TrustList list, bool haveComeByTls, bool isAskedAgain) {
    const auto names = wellFormedNames(text);
    if (!names) {
        logFailure("cmt_process_tc_fnames:Unable to read tc_fnames:%s", text.c_str());
        return TrustDownload::refused;
    }
    if (names->size() > MOST_TRUSTED) {
        logFailure("More than 6 certificate file names listed in TRUSTCERTS");
        return TrustDownload::refused;
    }
    if (haveComeByTls)
        takeAdditionsBack(list);
    else if (isGivenByTls(list))
        return add(*names, list, isAskedAgain);
    if (!names->empty())
        return fetchWhatIsNew(*names, list, TrustPart::given, isAskedAgain);
    if (retrieve_tc_fnames(list))
        cmt_clear_trustcerts(list);
    return TrustDownload::done;
}
