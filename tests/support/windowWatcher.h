// Shows the display in an off-screen window, with the calling thread as the GUI task, and counts when it paints and
// wakes up.
#pragma once

#include <sys/resource.h>

#include <QEventLoop>
#include <QTimer>
#include <chrono>

#include "manager/graphics/surface/liveDisplay.h"
#include "tests/support/displayPicture.h"

class WindowWatcher {
public:
    explicit WindowWatcher(int modelType) : m_picture(modelType) { m_display.show(); }

    // Waits until the window is painted again. Returns false if that does not happen within 30 seconds.
    bool awaitPaint() {
        const unsigned before = paints();
        QTimer limit;
        limit.setSingleShot(true);
        limit.start(std::chrono::seconds(30));
        while (paints() == before && limit.isActive())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        return paints() > before;
    }

    struct Activity {
        unsigned paints;
        long wakeUps;  // how often this thread woke up, not counting the wake-up at the end of the time
    };
    // Runs the window's event loop for this time, and counts its activity.
    Activity watchFor(std::chrono::milliseconds time) {
        QEventLoop loop;
        QTimer::singleShot(time, Qt::PreciseTimer, &loop, &QEventLoop::quit);
        const Activity before = {paints(), sleeps()};
        loop.exec();
        return {paints() - before.paints, std::max(0L, sleeps() - before.wakeUps - 1)};
    }

private:
    unsigned paints() const { return m_display.paintCount(); }
    static long sleeps() {
        rusage usage{};
        getrusage(RUSAGE_THREAD, &usage);
        return usage.ru_nvcsw;
    }

    DisplayPicture m_picture;
    LiveDisplay m_display;
};
