/*
 * Keeps downloaded certificates in six numbered files and has a separate program install them. The
 * names in eDATA_NVZELT_TRUSTLIST record what has been stored: if they match the configured names,
 * nothing is downloaded, otherwise the record is cleared and grows by one name per stored file.
 * Uninstalling and installing follow in either case, so what gets installed depends on the files
 * present, not on whether a download took place.
 */
#include "manager/certmgmt/download/siteCertificates.h"

#include <unistd.h>

#include "core/log/eventLog.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/provisioning/download/fetchList.h"
#include "platform/programs/program.h"

namespace {

constexpr size_t MAX_FILES = 6, MIN_FACTOR = 10, MAX_FACTOR = 20;

MachinePath installer() {
    return phonePath("/usr/bin/ZELTSiteCertManage");
}

std::string fileName(size_t index) {
    // Depends only on the position in the list: index 0 gives "ZELTcert1", whatever the file is
    // called on the server.
    return "ZELTcert" + std::to_string(index + 1);
}

void cmt_site_cert_cleanup(size_t firstIndex = 0) {
    for (size_t index = firstIndex; index < MAX_FILES; index++)
        removeCertificateFile(fileName(index));
    // Cleared even if files before `firstIndex` remain, so that an interrupted download does not
    // look complete at the next start.
    setSetting<eDATA_NVZELT_TRUSTLIST>("");
}

// Stores a downloaded file. If the download failed, keeps the previous file, and returns true so that the other
// downloads continue. The file's name is then not recorded, so the next start tries again.
bool cmt_process_ZELT_certificate(const std::optional<std::string>& content, const std::string& name, size_t index) {
    if (!content)
        return true;
    const std::string earlier = setting<eDATA_NVZELT_TRUSTLIST>();
    // The name is recorded only after the file has been written. If the second of "a,b,c" fails to
    // download, the record becomes "a,c", which does not match the setting.
    return writeCertificateFile(fileName(index), *content) &&
           setSetting<eDATA_NVZELT_TRUSTLIST>(earlier.empty() ? name : earlier + "," + name);
}

void cmt_process_ZELT_fnames(FileNames names) {
    if (names.size() > MAX_FILES) {
        logWarning("More than 6 certificate file names. Only first 6 files will be downloaded");
        // Must precede the comparison: at most six names are ever recorded, so a longer list would
        // never match and would be downloaded each time.
        names.resize(MAX_FILES);
    }
    if (cmt_list_compare(names, tc_fname_str2list(setting<eDATA_NVZELT_TRUSTLIST>())))
        return;
    // With two names, this deletes ZELTcert3 to ZELTcert6. The first two files stay as a fallback
    // until they are overwritten.
    cmt_site_cert_cleanup(names.size());
    FetchList files;
    for (size_t index = 0; index < names.size(); index++)
        files.lstAdd_ScrExec(names[index], [&names, index](const std::optional<std::string>& content) {
            return cmt_process_ZELT_certificate(content, names[index], index);
        });
    files.run();
}

void cmt_install_ZELT_certificates(const std::string& factor) {
    for (size_t index = 0; index < MAX_FILES; index++) {
        const MachinePath file = cmt_make_path(fileName(index));
        if (access(file.c_str(), F_OK) == 0 && runProgram({installer(), "--add", file, "--saf", factor}) != 0)
            logFailure("cmt_install_ZELT_certificates: Failed to install %s", fileName(index).c_str());
    }
}

}  // namespace

void installSiteCertificates() {
    if (access(installer().c_str(), X_OK) != 0)
        return;
    const std::string factor = setting<eDATA_ZELT_SITE_AUTH_FACTOR>();
    const FileNames names = parseFileNames(setting<eDATA_ZELT_SITE_CERTS>().getDisplayText()).value_or(FileNames());
    if (names.empty() || factor.size() < MIN_FACTOR || factor.size() > MAX_FACTOR)
        cmt_site_cert_cleanup();
    else
        cmt_process_ZELT_fnames(names);
    if (runProgram({installer(), "--delete", "all"}) != 0)
        logFailure("Failed to uninstall old ZELT site certs");
    // Also runs after unusable settings; the cleanup has by then removed the files, so there is
    // nothing to add.
    cmt_install_ZELT_certificates(factor);
}
