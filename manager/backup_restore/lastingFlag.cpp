#include "manager/backup_restore/lastingFlag.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"

LastingFlag::LastingFlag(std::string path) : m_path(std::move(path)), m_isSet(readWholeFile(m_path).has_value()) {}

LastingFlag& LastingFlag::operator=(bool isSet) {
    if (std::exchange(m_isSet, isSet) == isSet)
        return *this;
    if (!isSet)
        remove_tree(m_path);
    else if (mkdirParents(m_path) != 0 || !atomicWrite(phonePath(m_path), "1"))
        logWarning("Cannot write %s", m_path.c_str());
    return *this;
}
