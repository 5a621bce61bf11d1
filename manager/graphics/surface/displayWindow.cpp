#include "manager/graphics/surface/displayWindow.h"

#include <QGuiApplication>
#include <QThreadPool>

#include "manager/graphics/surface/liveDisplay.h"
#include "platform/tasks/mutex.h"

namespace {

// While such an object exists, other tasks can end the application.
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
                s_application, [] { quitOnceAsked(); }, Qt::QueuedConnection);
    }

private:
    // Runs on the GUI task. It takes the lock, so that the task that called quit() has left it first.
    static void quitOnceAsked() {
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

// Qt shares the work on an image among threads that it starts and ends all the time, one for each core. Here it keeps a
// single one.
void keepOneHelperThread() {
    constexpr int NEVER = -1;
    QThreadPool::globalInstance()->setMaxThreadCount(1);
    QThreadPool::globalInstance()->setExpiryTimeout(NEVER);
}

}  // namespace

int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready) {
    QGuiApplication application(argc, argv);
    keepOneHelperThread();
    const OpenApplication open(application);
    LiveDisplay display;
    ready();
    display.show();
    return application.exec();
}

void closeDisplayWindow() {
    OpenApplication::quit();
}
