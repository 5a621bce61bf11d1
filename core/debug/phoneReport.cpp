#include "core/debug/phoneReport.h"

#include "core/debug/dumper.h"
#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/programs/boardProgram.h"
#include "platform/programs/program.h"

namespace {

constexpr char TEMPORARY[] = "/tmp/";

std::string archiveName(PhoneReportKind kind) {
    return kind == PhoneReportKind::phone ? "phone_report.tar.gz" : "Audio_Report.tar.gz";
}

}  // namespace

std::optional<std::string> makePhoneReport(PhoneReportKind kind, size_t maxBytes) {
    CDumper::dumpAll();
    const int status =
        runProgram({boardProgram("phone-report", "/VelorStatic/bin/"), kind == PhoneReportKind::phone ? "-l" : "-a",
                    std::to_string(maxBytes), phonePath("/")});
    if (status != 0) {
        logFailure("Execution of phone-report failed with %d", status);
        return std::nullopt;
    }
    return readWholeFile(TEMPORARY, archiveName(kind), false);
}

std::optional<std::string> reportFileName(PhoneReportKind kind, const std::string& extension) {
    if (!isPlainFileName(extension))
        return std::nullopt;
    return extension + (kind == PhoneReportKind::phone ? "_report.tgz" : "_audio_report.tgz");
}

bool storePhoneReport(PhoneReportKind kind, const std::string& extension) {
    const std::string folder = "/VelorDir/var/log/";
    const auto name = reportFileName(kind, extension.empty() ? "phone" : extension);
    const auto archive = readWholeFile(TEMPORARY, archiveName(kind), false);
    return name && archive && mkdirParents(folder) == 0 && atomicWrite(phonePath(folder + *name), *archive);
}
