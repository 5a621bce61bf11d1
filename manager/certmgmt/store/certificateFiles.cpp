/*
 * Maps plain file names to one private directory and reads, replaces, deletes and lists the files
 * there. The other certificate stores build on it and keep no paths of their own.
 */
#include "manager/certmgmt/store/certificateFiles.h"

#include <unistd.h>

#include <filesystem>

#include "core/log/eventLog.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"

namespace fs = std::filesystem;

namespace {

const std::string DIRECTORY = "/VelorDir/customerdata/certs/";

}  // namespace

MachinePath cmt_make_path(const std::string& name) {
    return phonePath(DIRECTORY + name);
}

std::optional<std::string> readCertificateFile(const std::string& name) {
    return readWholeFile(DIRECTORY, name, false);
}

bool writeCertificateFile(const std::string& name, std::string_view content) {
    std::error_code ignored;  // the write below would then fail, too
    const fs::path directory = static_cast<std::string>(cmt_make_path(""));
    fs::create_directories(directory, ignored);
    // Replaces the directory's mode by 0700 before each write, so that the file does not appear in
    // a directory that others can enter.
    fs::permissions(directory, fs::perms::owner_all, ignored);
    if (atomicWrite(cmt_make_path(name), content))
        return true;
    logFailure("The certificate file %s cannot be written", name.c_str());
    return false;
}

bool removeCertificateFile(const std::string& name) {
    return unlink(cmt_make_path(name).c_str()) == 0;
}

std::vector<std::string> certificateFilesBeginning(std::string_view prefix) {
    std::error_code ignored;
    std::vector<std::string> names;
    // If the directory is missing, the iterator is at its end at once and the result is empty. The
    // order of the names is unspecified.
    for (const auto& entry : fs::directory_iterator(cmt_make_path("").c_str(), ignored))
        if (std::string name = entry.path().filename(); name.starts_with(prefix))
            names.push_back(std::move(name));
    return names;
}
