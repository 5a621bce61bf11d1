// Shows on the boot screen that the tunnel is being built: the current step, and the elapsed seconds. The text is shown
// while the object exists, except during a Pause and while the craft menu is being opened or used.
#pragma once

#include <atomic>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "core/threads/backgroundTask.h"

class VpnProgress {
public:
    VpnProgress();
    ~VpnProgress();  // waits as long as waitForCraftEntry() does
    VpnProgress(const VpnProgress&) = delete;
    VpnProgress& operator=(const VpnProgress&) = delete;

    void vpn_progress_show_text(const ScreenText& step);

    // Leaves the boot screen to something else while this object exists, such as the prompt for a password.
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
    int vpnProgressStatus();  // entry point of the task
    void setPaused(bool paused);
    void listenToKeys();  // for the keys that open the craft menu
    void draw();

    Mutex m_mutex;  // also held while drawing, so that nothing is drawn during a pause
    ScreenText m_step;
    int m_seconds = 0;
    bool m_isPaused = false;
    static constexpr int PRIORITY = 18;
    BackgroundTask m_task{"vpnS", PRIORITY};
};
