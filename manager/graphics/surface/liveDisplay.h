// Keeps the phone's window up to date with the scene (scene.h). Only for the task that runs Qt's event loop.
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

    void show();  // opens the window, unless this model has no display
    unsigned paintCount() const { return m_window->paintCount(); }  // for tests

private:
    // An eventfd by which any task wakes Qt's task after a change.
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
