#include "manager/data/dspgOptionsConfig.h"

#include <algorithm>

#include "platform/board/board.h"

namespace {

std::string versionInBank(int bank) {
    std::array<char, 128> text{};
    return Flash_GetSoftwareVersion(bank, text) == 0 ? text.data() : "";
}

}  // namespace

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
    return number >= 0 && number < SOFTWARE_VERSIONS ? versionInBank(BANKS[number]) : "";
}

std::string CDspgOptionsConfig::GetBackupReleaseText() const {
    constexpr size_t LONGEST = 15;
    std::string text = versionInBank(BANK_BACKUP).substr(0, LONGEST);
    if (const size_t end = text.find('_'); end != std::string::npos)
        text[end] = '.';
    return text;
}
