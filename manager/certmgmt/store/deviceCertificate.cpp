/*
 * Keeps the phone's certificate as a shared, immutable entry in memory, and the one from a SCEP
 * server also in a PKCS#12 file. The server's URL and the CA identifier travel in the friendly
 * name, joined by a comma in store_mycerts() and split again in readMyCert(). The mutex protects
 * the pointer, not the file.
 */
#include "manager/certmgmt/store/deviceCertificate.h"

#include <mutex>

#include "core/log/eventLog.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/data/setting.h"
#include "manager/digcert/pkcs12.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr char FILE_NAME[] = "mycert-01.p12";  // its password is the phone's serial number

Mutex mutex;  // guards `current`
NeverDestroyed<std::shared_ptr<const MyCertEntry>> current;

}  // namespace

std::shared_ptr<const MyCertEntry> cmt_get_mycert() {
    std::lock_guard lock(mutex);
    return *current;
}

void setMyCertInMemory(std::optional<MyCertEntry> entry) {
    // Declared before the lock, so that the old entry is released after the mutex. Callers that
    // still hold it keep it alive.
    auto other = entry ? std::make_shared<const MyCertEntry>(std::move(*entry)) : nullptr;
    std::lock_guard lock(mutex);
    current->swap(other);
}

std::optional<MyCertEntry> readMyCert(std::string_view pkcs12, const std::string& password) {
    const auto content = readPkcs12(pkcs12, password);
    if (!content)
        return std::nullopt;
    const std::string& name = content->friendlyName;
    // The URL may contain commas. If it is the one in the settings, that shows where it ends.
    const std::string configuredUrl = setting<eDATA_MYCERTURL>();
    // With "x,y" configured, the search in "x,y,CA1" starts at 3 and gives the URL "x,y" and the
    // identifier "CA1"; from 0 it would give "x" and "y,CA1".
    const size_t comma = name.find(',', name.starts_with(configuredUrl) ? configuredUrl.size() : 0);
    return MyCertEntry{content->key, content->certificate, content->chain, name.substr(0, comma),
                       comma == std::string::npos ? "" : name.substr(comma + 1)};
}

void retrieve_mycerts() {
    const auto file = readCertificateFile(FILE_NAME);
    setMyCertInMemory(file ? readMyCert(*file, setting<eDATA_PHONESN>()) : std::nullopt);
    // A missing file is normal and not logged.
    if (file && !cmt_get_mycert())
        logFailure("retrieve_mycerts:Unable to parse PKCS#12 file \"%s\"", FILE_NAME);
}

bool store_mycerts(const MyCertEntry& entry) {
    const std::string name = entry.url + (entry.caIdentifier.empty() ? "" : "," + entry.caIdentifier);
    const std::string file = writePkcs12({entry.key, entry.certificate, entry.chain, name}, setting<eDATA_PHONESN>());
    // The file is written first, so that a failure leaves the current certificate in use.
    if (file.empty() || !writeCertificateFile(FILE_NAME, file))
        return false;
    setMyCertInMemory(entry);
    return true;
}

void cmt_clear_mycerts() {
    setMyCertInMemory(std::nullopt);
    removeCertificateFile(FILE_NAME);
}
