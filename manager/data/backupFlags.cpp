#include "manager/data/backupFlags.h"

#include <mutex>
#include <set>

#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/net/url.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

struct Flags {
    Mutex mutex;
    std::set<DATA_TAG> changed;
};

Flags& flags() {
    static NeverDestroyed<Flags> all;
    return *all;
}

}  // namespace

void setBRFlag(DATA_TAG tag) {
    const std::lock_guard lock(flags().mutex);
    flags().changed.insert(tag);
}

bool hasBRFlag(DATA_TAG tag) {
    const std::lock_guard lock(flags().mutex);
    return flags().changed.contains(tag);
}

void clearBRFlags() {
    const std::lock_guard lock(flags().mutex);
    flags().changed.clear();
}

bool is_backup_url_http() {
    return isWebUrl(setting<eDATA_BRURI>());
}

void requestBackup() {
    if (is_backup_url_http())
        sendToTask(TASK_BACKUPRESTORE, BACK_UP_USER_DATA);
}
