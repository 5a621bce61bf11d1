// How long a call has lasted, or has been on hold.
#pragma once

#include <string>

class CallTimer {
public:
    enum class Mode {
        stopped,
        shown,
        hidden,  // the call is held, or goes on at another phone
        ended,   // its duration stays for some seconds
    };

    Mode mode() const { return m_mode; }
    bool isRunning() const { return m_mode == Mode::shown || m_mode == Mode::hidden; }
    std::u16string text() const;  // seven places, "   0:01" to "9:59:59"; empty in the first second

    void run(Mode mode);  // from zero, unless it is running
    void hide();          // if it is running
    void end();
    void reset() { *this = {}; }
    void tick();  // every second

private:
    Mode m_mode = Mode::stopped;
    int m_seconds = 0;
    int m_secondsSinceEnd = 0;
};
