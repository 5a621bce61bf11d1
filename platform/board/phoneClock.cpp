/*
 * Keeps the phone's time as an offset from the machine's clock, together with a flag that tells
 * whether the time has been set.
 */
#include "platform/board/phoneClock.h"

#include <atomic>

#include "platform/host/host.h"

namespace {

std::atomic<std::time_t> offsetFromMachine{0};
std::atomic<bool> isSet{false};

}  // namespace

int time_SetSystemTime(const tm& localTime) {
    tm fields = localTime;
    const std::time_t seconds = timegm(&fields);
    if (seconds < 0 || host().setTime({seconds, 0}) != 0)
        return -1;
    // The board's own clock has just been set, so it needs no offset. On a PC whose clock says
    // 1000, setting 4600 stores 3600.
    offsetFromMachine = hostIsBoard() ? 0 : seconds - std::time(nullptr);
    isSet = true;
    return 0;
}

std::time_t phoneTime() {
    return std::time(nullptr) + offsetFromMachine;
}

bool IsSystemTimeSet() {
    return isSet;
}

void invalidateSystemTime() {
    offsetFromMachine = 0;
    isSet = false;
}
