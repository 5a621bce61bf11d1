#include "manager/data/dspgTimeSetterConfiged.h"

#include "core/log/eventLog.h"
#include "platform/board/board.h"
#include "platform/board/phoneClock.h"

CDspgTimeSetterConfiged& CDspgTimeSetterConfiged::instance() {
    static CDspgTimeSetterConfiged setter;
    return setter;
}

int CDspgTimeSetterConfiged::SetTime(const tm& localTime) {
    if (time_SetSystemTime(localTime) == 0)
        return 0;
    logFailure("CDspgTimeSetterConfiged::SetTime() : time_SetSystemTime () failed");
    return -1;
}
