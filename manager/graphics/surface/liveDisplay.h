// Keeps the window up to date with the scene, in the task that runs Qt's event loop.
#pragma once

#include <QSocketNotifier>
#include <memory>

#include "manager/graphics/surface/pictureWindow.h"

class LiveDisplay {
public:
    LiveDisplay();
    ~LiveDisplay();
    LiveDisplay(const LiveDisplay&) = delete;
    LiveDisplay& operator=(const LiveDisplay&) = delete;

    void show();  // unless the phone has no display
    unsigned paintCount() const { return m_window->paintCount(); }

private:
    // Any number of changes before the next paint wakes the task once.
    struct WakeUp {
        WakeUp();
        ~WakeUp();
        const int descriptor;
    };

    void showChanges();

    std::unique_ptr<PictureWindow> m_window;
    WakeUp m_wakeUp;
    QSocketNotifier m_notifier;
};
