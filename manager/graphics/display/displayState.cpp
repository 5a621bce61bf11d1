/*
 * Keeps a copy of the title timer's text under the display lock.
 */
#include "manager/graphics/display/displayState.h"

#include <string>

#include "manager/graphics/display/displayLock.h"

namespace {
std::u16string timerText;
bool timerRuns = false;
}  // namespace

void setTitleTimer(const UNICODE_CHAR* text) {
    DisplayLock lock;
    // Only nullptr stops the timer; an empty text still counts as running.
    timerRuns = text != nullptr;
    timerText = text ? text : u"";
}

const UNICODE_CHAR* titleTimer() {
    DisplayLock lock;
    return timerRuns ? timerText.c_str() : nullptr;
}
