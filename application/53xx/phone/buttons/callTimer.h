// Counts the seconds of a call, or those of its time on hold. Each button has two timers, one for each.
#pragma once

#include <string>

class CallTimer {
public:
    enum class Mode {
        stopped,
        shown,
        hidden,  // it counts while the call is held or goes on at another phone. The screen decides whether to show it
        ended,   // the call is over, and its duration still shows for some seconds
    };

    Mode mode() const { return m_mode; }
    bool isRunning() const { return m_mode == Mode::shown || m_mode == Mode::hidden; }
    // Seven places, "   0:01" to "9:59:59", also while it is hidden or ended. Empty when it is stopped, and in the
    // first second.
    std::u16string text() const;

    void run(Mode mode);  // begins at zero, or counts on if it is running. `mode` is shown or hidden
    void hide();          // does nothing unless it is running
    void end();           // in any mode: it is `ended` for five seconds, and then `stopped`
    void reset() { *this = {}; }
    void tick();  // call it every second

private:
    Mode m_mode = Mode::stopped;
    int m_seconds = 0;
    int m_secondsSinceEnd = 0;
};
