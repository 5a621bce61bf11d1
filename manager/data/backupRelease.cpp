#include "manager/data/backupRelease.h"

#include <array>

#include "platform/board/board.h"

std::string backupReleaseText() {
    std::array<char, 16> version{};
    if (Flash_GetSoftwareVersion(BANK_BACKUP, version) != 0)
        return "";
    std::string text = version.data();
    if (const size_t end = text.find('_'); end != std::string::npos)
        text[end] = '.';
    return text;
}
