/*
 * Keeps two lists of trusted certificates in memory, each backed by a file of certificates and a
 * file of the names they came from. retrieve() fills the memory from the files, store_trustcerts()
 * replaces both, and cmt_clear_trustcerts() deletes the files and loads again. The names file also
 * shows whether a list has been downloaded, which decides whether the built-in root is added. The
 * mutexes guard the lists in memory, not the files.
 */
#include "manager/certmgmt/store/trustedCertificates.h"

#include <algorithm>
#include <mutex>

#include "core/log/eventLog.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/encoding.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr char TLS_MARK[] = "tcbytls.txt";

struct StoredList {
    const char* const certificatesFile;
    const char* const namesFile;
    Mutex mutex;  // guards `certificates`
    Certificates certificates;

    // The swap leaves the old list in `others`, which is destroyed after the lock has been
    // released.
    void set(Certificates others) {
        std::lock_guard lock(mutex);
        certificates.swap(others);
    }
};

// Each list is created at first use, so it does not depend on the order in which static objects
// are initialised.
StoredList& stored(TrustList list) {
    static NeverDestroyed<StoredList> authorities{"trustcerts.txt", "tcfname.txt"};
    static NeverDestroyed<StoredList> responders{"OCSPtrustcerts.txt", "ocsp_tcfname.txt"};
    return list == TrustList::authorities ? *authorities : *responders;
}

// Keeps the first of equal certificates and the order, which decides what firstSixOf() cuts off.
Certificates withoutDuplicates(const Certificates& certificates) {
    Certificates different;
    for (const Certificate& certificate : certificates)
        if (std::ranges::none_of(different, [&](const Certificate& one) { return sameCert(one, certificate); }))
            different.push_back(certificate);
    return different;
}

Certificates firstSixOf(const Certificates& certificates) {
    Certificates kept = withoutDuplicates(certificates);
    // The minimum prevents resize() from filling a shorter list with empty entries.
    kept.resize(std::min(kept.size(), MAX_TRUSTED));
    return kept;
}

void retrieve(TrustList list) {
    Certificates certificates = loadCertChain(readCertificateFile(stored(list).certificatesFile).value_or(""));
    // The names file decides, not the certificates: a list downloaded with no names still counts,
    // and the root is not added.
    if (list == TrustList::authorities && !retrieve_tc_fnames(list))
        certificates.push_back(builtInRoot());
    stored(list).set(firstSixOf(certificates));
}

}  // namespace

FileNames tc_fname_str2list(std::string_view text) {
    FileNames names;
    while (!text.empty()) {
        const std::string_view name = text.substr(0, text.find_first_of(",\r\n"));
        if (!name.empty())
            names.emplace_back(name);
        // The minimum covers the last name, which has no separator after it. "a,b\r\nc" gives "a",
        // "b" and "c"; the empty piece between \r and \n is skipped.
        text.remove_prefix(std::min(name.size() + 1, text.size()));
    }
    return names;
}

std::optional<FileNames> parseFileNames(std::string_view setting) {
    FileNames names = tc_fname_str2list(setting);
    std::erase(names, "0.0.0.0");  // the names are stored as a server list, in which 0.0.0.0 means none
    // front() is allowed because empty names have been dropped. "a.pem, b.pem" is malformed, as
    // its second name is " b.pem".
    const bool isMalformed = std::ranges::any_of(names, [](const std::string& name) { return name.front() == ' '; });
    return isMalformed ? std::nullopt : std::optional(names);
}

bool cmt_list_compare(const FileNames& one, const FileNames& other) {
    // Repeated names count: a, a, b differs from a, b, b.
    return std::ranges::is_permutation(one, other);
}

Certificates cmt_get_trustcerts_list(TrustList list) {
    std::lock_guard lock(stored(list).mutex);
    return stored(list).certificates;
}

std::optional<FileNames> retrieve_tc_fnames(TrustList list) {
    const auto text = readCertificateFile(stored(list).namesFile);
    return text ? std::optional(tc_fname_str2list(*text)) : std::nullopt;
}

void retrieve_trustcerts() {
    for (const TrustList list : {TrustList::authorities, TrustList::ocspResponders})
        retrieve(list);
}

// Writes the names last: after a power failure in between, the phone just downloads the same files again.
bool store_trustcerts(TrustList list, const Certificates& certificates, const FileNames& names) {
    // Duplicates are removed before counting: eight certificates with one duplicate leave seven,
    // and the warning reports one.
    if (const size_t count = withoutDuplicates(certificates).size(); count > MAX_TRUSTED)
        logWarning("Trusted certs list full: %zu certificates are left out", count - MAX_TRUSTED);
    const Certificates kept = firstSixOf(certificates);
    if (!writeCertificateFile(stored(list).certificatesFile, dc_x509_to_pem(kept)))
        return false;
    stored(list).set(kept);
    std::string lines = names.empty() ? "\n" : "";  // an empty file would be treated as missing
    for (const std::string& name : names)
        lines += name + '\n';
    writeCertificateFile(stored(list).namesFile, lines);
    return true;
}

void cmt_clear_trustcerts(TrustList list) {
    removeCertificateFile(stored(list).certificatesFile);
    removeCertificateFile(stored(list).namesFile);
    retrieve(list);
}

bool wereCasDownloadedByTls() {
    // The mark alone is not enough, since cmt_clear_trustcerts() leaves it in place.
    return retrieve_tc_fnames(TrustList::authorities) && readCertificateFile(TLS_MARK);
}

void recordCaDownload(bool byTls) {
    if (!byTls || !retrieve_tc_fnames(TrustList::authorities))
        removeCertificateFile(TLS_MARK);
    else if (!readCertificateFile(TLS_MARK))
        writeCertificateFile(TLS_MARK, "\n");
}
