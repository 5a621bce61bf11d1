// Tells the user how long the tunnel has been built, and how far it is.
#pragma once

#include <atomic>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "core/threads/backgroundTask.h"

// Shows as long as it lives. Whoever needs the screen for something else pauses it.
class VpnProgress {
public:
    VpnProgress();
    ~VpnProgress();
    VpnProgress(const VpnProgress&) = delete;
    VpnProgress& operator=(const VpnProgress&) = delete;

    void vpn_progress_show_text(const ScreenText& step);

    class Pause {
    public:
        explicit Pause(VpnProgress& progress) : m_progress(progress) { m_progress.setPaused(true); }
        ~Pause() { m_progress.setPaused(false); }
        Pause(const Pause&) = delete;
        Pause& operator=(const Pause&) = delete;

    private:
        VpnProgress& m_progress;
    };

private:
    int vpnProgressStatus();
    void setPaused(bool paused);
    void listenToKeys();
    void draw();

    Mutex m_mutex;  // also while it draws, so that nothing comes after a pause has begun
    ScreenText m_step;
    int m_seconds = 0;
    bool m_isPaused = false;
    static constexpr int PRIORITY = 18;
    BackgroundTask m_task{"vpnS", PRIORITY};
};
