#include "manager/data/offered/dspgOptionsConfig.h"

#include <array>

#include "manager/data/softwareVersion.h"
#include "platform/board/board.h"

CDspgOptionsConfig::CDspgOptionsConfig() {
    constexpr int RELEASE = 559, BACKUP_RELEASE = 1256;  // text ids
    m_options[OPTIONS_SCREEN] = {true, false, true};
    m_labels = {RELEASE, BACKUP_RELEASE};
}

CDspgOptionsConfig& CDspgOptionsConfig::instance() {
    static CDspgOptionsConfig options;
    return options;
}

std::string CDspgOptionsConfig::GetSoftwareVersion(int number) const {
    constexpr std::array BANKS{BANK_APPLICATION, BANK_BACKUP, BANK_APPLICATION, BANK_BOOT_1, BANK_BOOT_2};
    static_assert(BANKS.size() == SOFTWARE_VERSIONS);
    return number >= 0 && number < SOFTWARE_VERSIONS ? softwareVersionIn(BANKS[number]) : "";
}

std::string CDspgOptionsConfig::GetBackupReleaseText() const {
    return backupReleaseText();
}
