#include "application/uimgr/services/stationLock.h"

#include <atomic>

#include "core/messages/sendToTask.h"
#include "core/messages/taskNumbers.h"

static std::atomic<bool> isToBeLocked{false};

void lockStation(bool locked) {
    isToBeLocked = locked;
    sendToTask(TASK_UIMGR, STATION_LOCK_CHANGED);
}

bool stationIsToBeLocked() {
    return isToBeLocked;
}
