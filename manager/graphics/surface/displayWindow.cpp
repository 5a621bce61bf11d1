#include "manager/graphics/surface/displayWindow.h"

#include <QGuiApplication>
#include <QThreadPool>

#include "manager/graphics/surface/liveDisplay.h"
#include "platform/tasks/mutex.h"

namespace {

// While this object exists, other tasks can end the application with quit().
class OpenApplication {
public:
    explicit OpenApplication(QCoreApplication& application) { set(&application); }
    ~OpenApplication() { set(nullptr); }
    OpenApplication(const OpenApplication&) = delete;
    OpenApplication& operator=(const OpenApplication&) = delete;

    static void quit() {
        std::lock_guard lock(s_mutex);
        if (s_application)
            QMetaObject::invokeMethod(
                s_application, [] { quitInGuiTask(); }, Qt::QueuedConnection);
    }

private:
    // Takes the lock, so that the application cannot end while the caller of quit() still holds it.
    static void quitInGuiTask() {
        std::lock_guard lock(s_mutex);
        QCoreApplication::quit();
    }

    static void set(QCoreApplication* application) {
        std::lock_guard lock(s_mutex);
        s_application = application;
    }

    static inline Mutex s_mutex;
    static inline QCoreApplication* s_application = nullptr;
};

// Keeps a single thread for processing images. By default, Qt starts and ends one for each core all the time.
void useOneWorkerThread() {
    constexpr int NEVER = -1;
    QThreadPool::globalInstance()->setMaxThreadCount(1);
    QThreadPool::globalInstance()->setExpiryTimeout(NEVER);
}

}  // namespace

int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready) {
    QGuiApplication application(argc, argv);
    useOneWorkerThread();
    const OpenApplication open(application);
    LiveDisplay display;
    ready();
    display.show();
    return application.exec();
}

void closeDisplayWindow() {
    OpenApplication::quit();
}
