#include "application/options/menus/backupRestore.h"

#include "application/options/userChange.h"

OptionPage CBackupRestore::buildLines() {
    const bool backsUp = selectedRow() == 0;
    return {.subTitle = optionText(TEXT_BACKUP_RESTORE),
            .prompt = optionText(backsUp ? PROMPT_PRESS_BACKUP_TO_START_THE_BACKUP
                                         : PROMPT_PRESS_RESTORE_TO_START_RESTORATION),
            .rows = {menuRow(optionText(TEXT_MANUAL_BACKUP) + u"...", backUpByHand),
                     menuRow(optionText(TEXT_MANUAL_RESTORE) + u"...", startRestore)},
            .keys = {OptionKey{},
                     suggestedKey(backsUp ? SK_BACKUP : SK_RESTORE, changesSelected()),
                     {},
                     optionKey(SK_BACK, goesBack())}};
}
