#include "core/debug/phoneReport.h"

#include <algorithm>
#include <filesystem>

#include "core/debug/dumper.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/programs/program.h"

namespace fs = std::filesystem;

namespace {

constexpr char TEMPORARY[] = "/tmp/";

std::string archiveName(ReportKind kind) {
    return kind == ReportKind::phone ? "phone_report.tar.gz" : "Audio_Report.tar.gz";
}

// From the phone's root, the newest first.
std::vector<std::string> filesOf(ReportKind kind) {
    std::vector<std::pair<fs::file_time_type, std::string>> found;
    const auto add = [&](const std::string& path) {
        std::error_code error;
        const fs::path file(phonePath(path).c_str());
        if (fs::is_regular_file(fs::symlink_status(file, error)))
            found.emplace_back(fs::last_write_time(file, error), path);
    };
    for (const std::string folder : {"tmp/logs/", "VelorDir/application/LogFiles/"}) {
        std::error_code error;
        for (const fs::directory_entry& entry : fs::directory_iterator(phonePath("/" + folder).c_str(), error))
            add("/" + folder + entry.path().filename().string());
    }
    if (kind == ReportKind::audio)
        for (const char* path : {"/tmp/codec_configuration.txt", "/tmp/Audio_Report_DSPG.txt"})
            add(path);
    std::ranges::sort(found, std::greater());
    std::vector<std::string> files;
    for (const auto& [time, path] : found)
        files.push_back("." + path);
    return files;
}

std::optional<std::string> pack(const std::vector<std::string>& files, const std::string& name) {
    constexpr int A_LOG_HAS_GROWN = 1;  // tar's status
    std::vector<std::string> command{"tar", "-czf", phonePath(TEMPORARY + name), "-C", phonePath("/")};
    command.insert(command.end(), files.begin(), files.end());
    const int status = runProgram(command);
    return status == 0 || status == A_LOG_HAS_GROWN ? readWholeFile(TEMPORARY, name, false) : std::nullopt;
}

}  // namespace

std::optional<std::string> makePhoneReport(ReportKind kind, size_t mostBytes) {
    CDumper::dumpAll();
    for (std::vector<std::string> files = filesOf(kind); !files.empty(); files.pop_back())
        if (auto archive = pack(files, archiveName(kind)); !archive || archive->size() <= mostBytes)
            return archive;
    return std::nullopt;
}

std::optional<std::string> reportFileName(ReportKind kind, const std::string& extension) {
    if (!isPlainFileName(extension))
        return std::nullopt;
    return extension + (kind == ReportKind::phone ? "_report.tgz" : "_audio_report.tgz");
}

bool saveReportOnFlash(ReportKind kind, const std::string& extension) {
    const MachinePath folder = phonePath("/VelorDir/var/log");
    const auto name = reportFileName(kind, extension.empty() ? "phone" : extension);
    const auto archive = readWholeFile(TEMPORARY, archiveName(kind), false);
    std::error_code error;
    fs::create_directories(folder.c_str(), error);
    return name && archive && atomicWrite(folder + "/" + *name, *archive);
}
