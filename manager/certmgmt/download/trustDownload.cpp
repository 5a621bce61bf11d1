#include "manager/certmgmt/download/trustDownload.h"

#include "core/log/eventLog.h"
#include "manager/digcert/encoding.h"
#include "manager/provisioning/download/fetchList.h"

namespace {

std::optional<Certificates> fetchAll(const FileNames& names) {
    Certificates all;
    FetchList files;
    for (const std::string& name : names) {
        const auto take = [&all, name](const std::optional<std::string>& content) {
            const Certificates some = loadCertChain(content.value_or(""));
            if (some.empty())
                logFailure("%s: %s", name.c_str(),
                           content ? "Certificate file not in PEM format." : "Certificate download failed.");
            all.insert(all.end(), some.begin(), some.end());
            return !some.empty();
        };
        if (!files.lstAdd_ScrExec(name, take))
            return std::nullopt;
    }
    return files.run() ? std::optional(all) : std::nullopt;
}

}  // namespace

bool cmt_process_tc_fnames(const std::string& text, TrustList list, bool mayGiveUp) {
    const auto storedNames = retrieve_tc_fnames(list), names = wellFormedNames(text);
    if (!names) {
        logFailure("cmt_process_tc_fnames:Unable to read tc_fnames:%s", text.c_str());
        return false;
    }
    if (names->empty()) {
        if (storedNames && mayGiveUp)
            cmt_clear_trustcerts(list);
        return true;
    }
    if (storedNames && cmt_list_compare(*storedNames, *names) && !cmt_get_trustcerts_list(list).empty())
        return true;
    if (names->size() > MOST_TRUSTED) {
        logFailure("More than 6 certificate file names listed in TRUSTCERTS");
        return false;
    }
    const auto certificates = fetchAll(*names);
    return certificates && store_trustcerts(list, *certificates, *names);
}
