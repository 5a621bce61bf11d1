#include "manager/backup_restore/changedOptions.h"

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "core/text/takeUntil.h"
#include "manager/backup_restore/format/userData.h"
#include "manager/data/backupFlags.h"
#include "manager/data/settingTable.h"
#include "platform/files/atomicWrite.h"

namespace {

constexpr char FILE_NAME[] = "/VelorDir/customerdata/changedOptions";

}  // namespace

// Of those whose value is forgotten too, the file knows better.
void keepChangedOptions() {
    std::string names;
    const auto add = [&](DATA_TAG option) {
        if (hasBRFlag(option) && isNonVolatile(option))
            names += std::string(getTagName(option)) + '\n';
    };
    for (const SavedOption& option : savedOptions())
        add(option.setting);
    add(eDATA_NVLANGUSER);
    add(eDATA_NVWEATHERUNITS);
    if (names == readWholeFile(FILE_NAME).value_or(""))
        return;
    if (mkdirParents(FILE_NAME) != 0 || !atomicWrite(phonePath(FILE_NAME), names))
        logWarning("Cannot write %s", FILE_NAME);
}

void recallChangedOptions() {
    const std::string names = readWholeFile(FILE_NAME).value_or("");
    for (std::string_view rest = names; !rest.empty();)
        if (const DATA_TAG option = getTagByName(takeUntil(rest, '\n')); option != eDATA_NONE)
            setBRFlag(option);
}
