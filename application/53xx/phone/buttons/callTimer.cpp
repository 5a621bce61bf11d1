/*
 * Counts seconds by tick() and formats them. run() starts from zero only if the timer is not
 * running, so a change between foreground and background keeps the count. After stop(), the count
 * stands still for five ticks, and the last of them resets the timer.
 */
#include "application/53xx/phone/buttons/callTimer.h"

#include <algorithm>
#include <cstdio>

#include "core/text/widenedText.h"

namespace {

constexpr int MINUTE = 60, HOUR = 60 * MINUTE;
// This is 35999 seconds, or "9:59:59". Stopping there keeps text() at seven characters.
constexpr int MAX_LENGTH = 10 * HOUR - 1;
constexpr int SECONDS_SHOWN_AFTER_END = 5;

}  // namespace

std::u16string CallTimer::text() const {
    if (m_seconds == 0)
        return {};
    const int hours = m_seconds / HOUR, minutes = m_seconds % HOUR / MINUTE, seconds = m_seconds % MINUTE;
    char text[32];
    if (hours > 0)
        std::snprintf(text, sizeof text, "%d:%02d:%02d", hours, minutes, seconds);
    else
        std::snprintf(text, sizeof text, "%4d:%02d", minutes, seconds);
    return widened(text);
}

void CallTimer::run(Mode mode) {
    if (!isRunning())
        reset();
    m_mode = mode;
}

void CallTimer::moveToBackground() {
    if (isRunning())
        m_mode = Mode::background;
}

void CallTimer::stop() {
    m_mode = Mode::ended;
}

void CallTimer::tick() {
    if (isRunning())
        m_seconds = std::min(m_seconds + 1, MAX_LENGTH);
    else if (m_mode == Mode::ended && ++m_secondsSinceEnd == SECONDS_SHOWN_AFTER_END)
        reset();
}
