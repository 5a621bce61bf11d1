#include "application/options/menus/backupRestore.h"

#include "application/options/userOptions.h"

MenuPage CBackupRestore::buildLines() {
    const bool backsUp = selectedRow() == 0;
    return {.subTitle = menuText(TEXT_BACKUP_RESTORE),
            .prompt =
                menuText(backsUp ? PROMPT_PRESS_BACKUP_TO_START_THE_BACKUP : PROMPT_PRESS_RESTORE_TO_START_RESTORATION),
            .rows = {menuRow(menuText(TEXT_MANUAL_BACKUP) + u"...", backUpByHand),
                     menuRow(menuText(TEXT_MANUAL_RESTORE) + u"...", restoreByHand)},
            .keys = {MenuKey{},
                     suggestedKey(backsUp ? SK_BACKUP : SK_RESTORE, changesSelected()),
                     {},
                     menuKey(SK_BACK, goesBack())}};
}
