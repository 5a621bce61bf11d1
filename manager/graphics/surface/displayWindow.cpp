#include "manager/graphics/surface/displayWindow.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <QGuiApplication>
#include <QSocketNotifier>
#include <memory>

#include "core/modelType.h"
#include "manager/graphics/desk/deskWindow.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/surface/scene.h"
#include "platform/desk/boardWatcher.h"
#include "platform/host.h"
#include "platform/mutex.h"

namespace {

// Any number of changes before the next paint wakes the task once.
class WakeUp {
public:
    WakeUp() : m_descriptor(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {}
    ~WakeUp() { close(m_descriptor); }
    WakeUp(const WakeUp&) = delete;
    WakeUp& operator=(const WakeUp&) = delete;

    int descriptor() const { return m_descriptor; }
    void send() { eventfd_write(m_descriptor, 1); }
    void receive() {
        eventfd_t count;
        eventfd_read(m_descriptor, &count);
    }

private:
    int m_descriptor;
};

// While one lives, other tasks can end the application.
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
    // On the GUI task, after the one who asked has let go of the request.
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

std::unique_ptr<PictureWindow> makeWindow(const DisplayLayout& layout) {
    if (!hostIsBoard())
        return std::make_unique<DeskWindow>(layout);
    const QSize size(layout.width, layout.height);
    return std::make_unique<PictureWindow>(size, QRect({0, 0}, size));
}

}  // namespace

int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready) {
    QGuiApplication application(argc, argv);
    const OpenApplication open(application);
    const DisplayLayout& layout = displayLayout(eModelType, ScreenStyle::ordinary);
    Scene& scene = Scene::instance();
    scene.setSize(layout.width, layout.height);
    const std::unique_ptr<PictureWindow> window = makeWindow(layout);

    WakeUp wakeUp;
    QSocketNotifier notifier(wakeUp.descriptor(), QSocketNotifier::Read);
    QObject::connect(&notifier, &QSocketNotifier::activated, [&] {
        wakeUp.receive();
        window->showChanges();
    });
    scene.setWakeUp([&] { wakeUp.send(); });
    watchBoard([&] { wakeUp.send(); });

    ready();
    window->showChanges();
    if (eModelType != MODELTYPE_NOTSET)
        hostIsBoard() ? window->showFullScreen() : window->show();
    const int result = application.exec();
    watchBoard(nullptr);
    scene.setWakeUp(nullptr);
    return result;
}

void closeDisplayWindow() {
    OpenApplication::quit();
}
