#include "manager/backup_restore/keptGreetings.h"

#include <filesystem>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/backup_restore/format/agentFile.h"
#include "manager/data/setting.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace fs = std::filesystem;

namespace {

// Beside the recordings.
std::string tableOf(const std::string& agent) {
    return GREETING_FOLDER + agent + "_CCdata.txt";
}

}  // namespace

void keepGreetings() {
    const auto agent = agentExtension();
    if (!agent)
        return;
    const std::string table = tableOf(*agent);
    if (mkdirParents(table) != 0 || !atomicWrite(phonePath(table), buildCCAgentFileToStore(agentGreetings())))
        logWarning("Cannot write %s", table.c_str());
}

void recallGreetings() {
    const auto agent = agentExtension();
    if (!agent)
        return;
    const bool mayStay = setting<eDATA_AGTGREETLOGOUTDEL>() == 0;
    std::error_code ignored;
    for (const fs::directory_entry& file : fs::directory_iterator(phonePath(GREETING_FOLDER).c_str(), ignored))
        if (!mayStay || !file.path().filename().string().starts_with(*agent + '_'))
            fs::remove(file.path(), ignored);
    if (const auto greetings = parseAgentFile(readWholeFile(tableOf(*agent)).value_or("")))
        setAgentGreetings(*greetings);
}
