#include "manager/graphics/surface/displayWindow.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <QGuiApplication>
#include <QPaintEvent>
#include <QPainter>
#include <QRasterWindow>
#include <QSocketNotifier>

#include "core/modelType.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/surface/scene.h"
#include "platform/host.h"

namespace {

// Shows a copy of the picture: the window system may ask for it again at any time.
class DisplayWindow : public QRasterWindow {
public:
    DisplayWindow(int width, int height) : m_frame(width, height, QImage::Format_RGB32) {
        m_frame.fill(Qt::white);
        setTitle("Phone");
        resize(width, height);
        setMinimumSize({width, height});
        setMaximumSize({width, height});
    }

    void showChanges() {
        for (const CRect& area : Scene::instance().paint(m_frame))
            update(QRect(area.left, area.top, area.width(), area.height()));
    }

protected:
    void paintEvent(QPaintEvent* event) override {
        QPainter painter(this);
        for (const QRect& area : event->region())
            painter.drawImage(area, m_frame, area);
    }

private:
    QImage m_frame;
};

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

}  // namespace

int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready) {
    QGuiApplication application(argc, argv);
    const DisplayLayout& layout = displayLayout(eModelType, ScreenStyle::ordinary);
    Scene& scene = Scene::instance();
    scene.setSize(layout.width, layout.height);
    DisplayWindow window(layout.width, layout.height);

    WakeUp wakeUp;
    QSocketNotifier notifier(wakeUp.descriptor(), QSocketNotifier::Read);
    QObject::connect(&notifier, &QSocketNotifier::activated, [&] {
        wakeUp.receive();
        window.showChanges();
    });
    scene.setWakeUp([&] { wakeUp.send(); });

    ready();
    window.showChanges();
    if (eModelType != MODELTYPE_NOTSET)
        hostIsBoard() ? window.showFullScreen() : window.show();
    const int result = application.exec();
    scene.setWakeUp(nullptr);
    return result;
}

void closeDisplayWindow() {
    if (qGuiApp)
        QMetaObject::invokeMethod(qGuiApp, &QCoreApplication::quit, Qt::QueuedConnection);
}
