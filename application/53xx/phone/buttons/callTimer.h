// Measures the duration of a call, or its time on hold. Each button has two timers, one for each.
#pragma once

#include <string>

class CallTimer {
public:
    enum class Mode {
        stopped,
        foreground,
        background,  // the call is held, or continues at another phone
        ended,       // the call has ended, and its duration is still shown for some seconds
    };

    Mode mode() const { return m_mode; }
    bool isRunning() const { return m_mode == Mode::foreground || m_mode == Mode::background; }
    // Returns seven characters, "   0:01" to "9:59:59". Empty if the timer is stopped, and in the first second.
    std::u16string text() const;

    void run(Mode mode);      // starts at zero, unless it is running already. `mode` is foreground or background
    void moveToBackground();  // does nothing unless it is running
    void stop();              // `ended` for five seconds, then `stopped`
    void reset() { *this = {}; }
    void tick();  // call every second

private:
    Mode m_mode = Mode::stopped;
    int m_seconds = 0;
    int m_secondsSinceEnd = 0;
};
