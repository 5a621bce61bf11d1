#include "manager/certmgmt/store/trustedCertificates.h"

#include <algorithm>
#include <mutex>

#include "core/log/eventLog.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/encoding.h"
#include "platform/tasks/mutex.h"

namespace {

struct StoredPart {
    const char* const certificatesFile;
    const char* const namesFile;
    Mutex mutex;  // for what follows
    Certificates certificates;

    void set(Certificates others) {
        std::lock_guard lock(mutex);
        certificates.swap(others);
    }
};

struct StoredList {
    StoredPart given, added;
};

StoredPart& stored(TrustList list, TrustPart part) {
    static auto& authorities =
        *new StoredList{{"trustcerts.txt", "tcfname.txt"}, {"addedcerts.txt", "added_tcfname.txt"}};
    static auto& responders =
        *new StoredList{{"OCSPtrustcerts.txt", "ocsp_tcfname.txt"}, {"OCSPaddedcerts.txt", "ocsp_added_tcfname.txt"}};
    StoredList& both = list == TrustList::authorities ? authorities : responders;
    return part == TrustPart::given ? both.given : both.added;
}

Certificates withoutDoubles(const Certificates& certificates) {
    Certificates different;
    for (const Certificate& certificate : certificates)
        if (std::ranges::none_of(different, [&](const Certificate& one) { return sameCert(one, certificate); }))
            different.push_back(certificate);
    return different;
}

Certificates firstSixOf(const Certificates& certificates) {
    Certificates kept = withoutDoubles(certificates);
    kept.resize(std::min(kept.size(), MOST_TRUSTED));
    return kept;
}

void retrieve(TrustList list, TrustPart part) {
    Certificates certificates = loadCertChain(readCertificateFile(stored(list, part).certificatesFile).value_or(""));
    if (list == TrustList::authorities && part == TrustPart::given && !retrieve_tc_fnames(list))
        certificates.push_back(builtInRoot());
    stored(list, part).set(firstSixOf(certificates));
}

}  // namespace

FileNames tc_fname_str2list(std::string_view text) {
    FileNames names;
    while (!text.empty()) {
        const std::string_view name = text.substr(0, text.find_first_of(",\r\n"));
        if (!name.empty())
            names.emplace_back(name);
        text.remove_prefix(std::min(name.size() + 1, text.size()));
    }
    return names;
}

std::optional<FileNames> wellFormedNames(std::string_view setting) {
    FileNames names = tc_fname_str2list(setting);
    std::erase(names, "0.0.0.0");  // the settings keep them as lists of servers, where that stands for none
    const bool isDamaged = std::ranges::any_of(names, [](const std::string& name) { return name.front() == ' '; });
    return isDamaged ? std::nullopt : std::optional(names);
}

bool cmt_list_compare(const FileNames& one, const FileNames& other) {
    return std::ranges::is_permutation(one, other);
}

Certificates trustedIn(TrustList list, TrustPart part) {
    std::lock_guard lock(stored(list, part).mutex);
    return stored(list, part).certificates;
}

Certificates cmt_get_trustcerts_list(TrustList list) {
    Certificates all = trustedIn(list, TrustPart::given);
    for (const Certificate& added : trustedIn(list, TrustPart::added))
        all.push_back(added);
    return firstSixOf(all);
}

std::optional<FileNames> retrieve_tc_fnames(TrustList list, TrustPart part) {
    const auto text = readCertificateFile(stored(list, part).namesFile);
    return text ? std::optional(tc_fname_str2list(*text)) : std::nullopt;
}

// Only then it has a file for additions, be they none.
bool isGivenByTls(TrustList list) {
    return retrieve_tc_fnames(list) && retrieve_tc_fnames(list, TrustPart::added);
}

void retrieve_trustcerts() {
    for (const TrustList list : {TrustList::authorities, TrustList::ocspResponders})
        for (const TrustPart part : {TrustPart::given, TrustPart::added})
            retrieve(list, part);
}

// The names last: a power cut in between only makes the phone fetch the same files again.
bool store_trustcerts(TrustList list, const Certificates& certificates, const FileNames& names, TrustPart part) {
    const size_t others = part == TrustPart::added ? trustedIn(list, TrustPart::given).size() : 0;
    if (const size_t count = others + withoutDoubles(certificates).size(); count > MOST_TRUSTED)
        logWarning("Trusted certs list full: %zu certificates are left out", count - MOST_TRUSTED);
    const Certificates kept = firstSixOf(certificates);
    if (!writeCertificateFile(stored(list, part).certificatesFile, dc_x509_to_pem(kept)))
        return false;
    stored(list, part).set(kept);
    std::string lines = names.empty() ? "\n" : "";  // an empty file would read as none
    for (const std::string& name : names)
        lines += name + '\n';
    writeCertificateFile(stored(list, part).namesFile, lines);
    return true;
}

void cmt_clear_trustcerts(TrustList list) {
    removeCertificateFile(stored(list, TrustPart::given).certificatesFile);
    removeCertificateFile(stored(list, TrustPart::given).namesFile);
    retrieve(list, TrustPart::given);
}
