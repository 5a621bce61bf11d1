#include "manager/data/softwareVersion.h"

#include <array>

#include "platform/board/board.h"

std::string softwareVersionIn(int bank) {
    std::array<char, 128> text{};
    return Flash_GetSoftwareVersion(bank, text) == 0 ? text.data() : "";
}

std::string backupReleaseText() {
    constexpr size_t MAX_LENGTH = 15;
    std::string text = softwareVersionIn(BANK_BACKUP).substr(0, MAX_LENGTH);
    if (const size_t end = text.find('_'); end != std::string::npos)
        text[end] = '.';
    return text;
}
