#include "manager/backup_restore/lastingNumber.h"

#include <cstdlib>
#include <utility>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"

LastingNumber::LastingNumber(std::string path)
    : m_path(std::move(path)),
      m_number(static_cast<uint32_t>(std::strtoul(readWholeFile(m_path).value_or("").c_str(), nullptr, 10))) {}

LastingNumber& LastingNumber::operator=(uint32_t number) {
    if (std::exchange(m_number, number) == number)
        return *this;
    if (number == 0)
        remove_tree(m_path);
    else if (mkdirParents(m_path) != 0 || !atomicWrite(phonePath(m_path), std::to_string(number)))
        logWarning("Cannot write %s", m_path.c_str());
    return *this;
}
