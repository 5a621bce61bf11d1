/*
 * Turns a comma-separated list of file names into a stored trust list. The names are parsed,
 * counted and compared with those stored alongside the list, and only a difference or a missing
 * list leads to a download. The certificates of all files are gathered in memory first, and the
 * store is written once, after the whole fetch has succeeded.
 */
#include "manager/certmgmt/download/trustDownload.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/digcert/encoding.h"
#include "manager/provisioning/download/fetchList.h"

namespace {

// Returns an empty list if the file contains no certificates or is truncated.
Certificates certificatesIn(const std::string& pem) {
    // A last BEGIN behind the last END, say at 930 and 900, means that the final block breaks off.
    // Without either marker both searches give npos, and loadCertChain decides.
    const bool isTruncated = pem.rfind("-----BEGIN ") > pem.rfind("-----END ");
    return isTruncated ? Certificates() : loadCertChain(pem);
}

std::optional<Certificates> fetchAll(const FileNames& names) {
    Certificates all;
    FetchList files;
    for (const std::string& name : names) {
        // `all` is captured by reference and must outlive files.run(); `name` is copied for the
        // log message.
        const auto handle = [&all, name](const std::optional<std::string>& content) {
            const Certificates some = certificatesIn(content.value_or(""));
            // A failed download also ends up with no certificates and returns false, but is not
            // logged as a format error.
            if (content && some.empty())
                logFailure("%s: Certificate file not in PEM format.", name.c_str());
            all.insert(all.end(), some.begin(), some.end());
            return !some.empty();
        };
        if (!files.lstAdd_ScrExec(name, handle))
            return std::nullopt;
    }
    return files.run() ? std::optional(all) : std::nullopt;
}

bool fetchIfChanged(const FileNames& names, TrustList list) {
    const auto storedNames = retrieve_tc_fnames(list);
    // Matching names are not enough, since the certificates themselves may be gone.
    if (storedNames && cmt_list_compare(*storedNames, names) && !cmt_get_trustcerts_list(list).empty())
        return true;
    const auto certificates = fetchAll(names);
    return certificates && store_trustcerts(list, *certificates, names);
}

}  // namespace

bool cmt_process_tc_fnames(const std::string& text, TrustList list) {
    const auto names = parseFileNames(text);
    if (!names) {
        logFailure("cmt_process_tc_fnames:Unable to read tc_fnames:%s", text.c_str());
        return false;
    }
    if (names->size() > MAX_TRUSTED) {
        logFailure("More than 6 certificate file names listed in TRUSTCERTS");
        return false;
    }
    if (!names->empty())
        return fetchIfChanged(*names, list);
    if (retrieve_tc_fnames(list))
        cmt_clear_trustcerts(list);
    return true;
}
