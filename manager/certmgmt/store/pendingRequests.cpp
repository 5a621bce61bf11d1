/*
 * Keeps up to two SCEP requests in one text file. There is no copy in memory: adding and deleting
 * read the whole file, change the list and write it back. No lock covers these steps, so two tasks
 * must not do this at once. recordOf() and readRecord() define the format and have to be changed
 * together.
 */
#include "manager/certmgmt/store/pendingRequests.h"

#include <openssl/evp.h>
#include <strings.h>

#include <algorithm>
#include <sstream>

#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/data/setting.h"
#include "manager/digcert/encoding.h"

namespace {

// Each request consists of its private key in PEM, lines of KEYWORD=value, and an empty line.
constexpr char FILE_NAME[] = "pending.txt";
constexpr size_t MAX_REQUESTS = 2;

// Used for both writing and reading. No keyword may begin with another, since valueOf() compares
// only the start of the line.
constexpr std::pair<const char*, std::string PendingCertRequest::*> TEXTS[] = {
    {"URL", &PendingCertRequest::url},           {"PROXY", &PendingCertRequest::proxy},
    {"SUBJECT", &PendingCertRequest::subject},   {"CA_ID", &PendingCertRequest::caIdentifier},
    {"KEYUSAGE", &PendingCertRequest::keyUsage},
};

// Empty texts are left out and stay empty when read. A text must not contain a line break, which
// would end its value. readRecord() skips TYPE.
std::string recordOf(const PendingCertRequest& request) {
    std::string record = dc_pkey_to_pem(request.key, setting<eDATA_PHONESN>());
    for (const auto& [keyword, text] : TEXTS)
        if (!(request.*text).empty())
            record += std::string(keyword) + "=" + request.*text + "\n";
    return record + "TYPE=255\nRENEW=" + (request.renews ? "1" : "0") + "\n\n";
}

// Returns an empty string unless the line begins with the keyword.
std::string valueOf(const std::string& line, std::string_view keyword) {
    // In "URL = x" the search starts at 3, passes " = " and finds the value at 6. "URL=" alone
    // gives an empty string.
    const size_t value = line.starts_with(keyword) ? line.find_first_not_of(" =", keyword.size()) : std::string::npos;
    return value == std::string::npos ? "" : line.substr(value);
}

bool readLine(std::istream& file, std::string& line) {
    const bool read = static_cast<bool>(std::getline(file, line));
    // Without this, the empty line that ends a record would not be recognised in a file with CRLF
    // line ends.
    std::erase(line, '\r');
    return read;
}

PendingCertRequest readRecord(std::istream& file) {
    std::string key, line;
    // Reads up to the END line whatever the lines contain, so an empty line within the PEM text
    // does not end the record.
    while (!line.starts_with("-----END") && readLine(file, line))
        key += line + '\n';
    PendingCertRequest request{dc_pem_to_pkey(key, setting<eDATA_PHONESN>())};
    while (readLine(file, line) && !line.empty()) {
        for (const auto& [keyword, text] : TEXTS)
            if (std::string value = valueOf(line, keyword); !value.empty())
                request.*text = std::move(value);
        request.renews |= valueOf(line, "RENEW") == "1";
    }
    return request;
}

// The result refers to `request`, which must outlive it. URL and subject are compared without
// regard to case.
auto isSameAs(const PendingCertRequest& request) {
    return [&](const PendingCertRequest& other) {
        return strcasecmp(other.url.c_str(), request.url.c_str()) == 0 &&
               strcasecmp(other.subject.c_str(), request.subject.c_str()) == 0 &&
               EVP_PKEY_eq(other.key.get(), request.key.get()) == 1;
    };
}

}  // namespace

PendingRequests retrieve_pendreqs() {
    PendingRequests requests;
    std::istringstream file(readCertificateFile(FILE_NAME).value_or(""));
    // Skips empty lines before a record, which also detects the end of the file. A record whose
    // key cannot be decoded is read to its end, but dropped and not counted.
    while (file >> std::ws, !file.eof() && requests.size() < MAX_REQUESTS)
        if (PendingCertRequest request = readRecord(file); request.key)
            requests.push_back(std::move(request));
    return requests;
}

bool store_pendreqs(const PendingRequests& requests) {
    if (requests.empty()) {
        removeCertificateFile(FILE_NAME);
        return true;
    }
    std::string records;
    for (const PendingCertRequest& request : requests)
        records += recordOf(request);
    return writeCertificateFile(FILE_NAME, records);
}

bool add_pendreq(const PendingCertRequest& request) {
    PendingRequests requests = retrieve_pendreqs();
    if (std::ranges::any_of(requests, isSameAs(request)))
        return true;
    requests.push_back(request);
    // A third request is refused before anything is written, so the two stored ones remain.
    return requests.size() <= MAX_REQUESTS && store_pendreqs(requests);
}

void del_pendreq(const PendingCertRequest& request) {
    PendingRequests requests = retrieve_pendreqs();
    std::erase_if(requests, isSameAs(request));
    store_pendreqs(requests);
}
