// Counts the seconds of a call, or those of its time on hold. Each button has two timers, one for each.
#pragma once

#include <string>

class CallTimer {
public:
    enum class Mode {
        stopped,
        foreground,
        background,  // counts on while the call is held or goes on at another phone
        ended,       // the call is over, and its duration still shows for some seconds
    };

    Mode mode() const { return m_mode; }
    bool isRunning() const { return m_mode == Mode::foreground || m_mode == Mode::background; }
    // Seven places, "   0:01" to "9:59:59". Empty when it is stopped, and in the first second.
    std::u16string text() const;

    void run(Mode mode);      // begins at zero, or counts on if it is running. `mode` is foreground or background
    void moveToBackground();  // does nothing unless it is running
    void stop();              // in any mode: it is `ended` for five seconds, and then `stopped`
    void reset() { *this = {}; }
    void tick();  // call it every second

private:
    Mode m_mode = Mode::stopped;
    int m_seconds = 0;
    int m_secondsSinceEnd = 0;
};
