#include "manager/graphics/surface/liveDisplay.h"

#include <sys/eventfd.h>
#include <unistd.h>

#include <QCoreApplication>

#include "core/product/modelType.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/simulator/simulatorWindow.h"
#include "manager/graphics/surface/scene.h"
#include "platform/board/board.h"
#include "platform/host/host.h"
#include "platform/simulator/boardWatcher.h"

namespace {

std::unique_ptr<PictureWindow> makeWindow(const DisplayLayout& layout) {
    if (!hostIsBoard())
        return std::make_unique<SimulatorWindow>(layout);
    const QSize size(layout.width, layout.height);
    return std::make_unique<PictureWindow>(size, QRect({0, 0}, size));
}

}  // namespace

LiveDisplay::WakeUp::WakeUp() : descriptor(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {}

LiveDisplay::WakeUp::~WakeUp() {
    close(descriptor);
}

LiveDisplay::LiveDisplay() : m_notifier(m_wakeUp.descriptor, QSocketNotifier::Read) {
    const DisplayLayout& layout = ordinaryLayout();
    displayState.greyScale = ModelType() == HARDWARE_5311_GREY;
    Scene::instance().setSize(layout.width, layout.height);
    m_window = makeWindow(layout);

    QObject::connect(&m_notifier, &QSocketNotifier::activated, [this] { showChanges(); });
    const auto wake = [descriptor = m_wakeUp.descriptor] { eventfd_write(descriptor, 1); };
    Scene::instance().setWakeUp(wake);
    watchBoard(wake);
}

LiveDisplay::~LiveDisplay() {
    watchBoard(nullptr);
    Scene::instance().setWakeUp(nullptr);
}

void LiveDisplay::show() {
    m_window->showChanges();
    if (eModelType == MODELTYPE_NOTSET)  // the conference model has no display
        return;
    if (hostIsBoard())
        m_window->showFullScreen();
    else
        m_window->show();
}

void LiveDisplay::showChanges() {
    eventfd_t count = 0;
    eventfd_read(m_wakeUp.descriptor, &count);
    m_window->showChanges();
    // Without this event, Qt would wait five milliseconds before it paints the window.
    QEvent now(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(m_window.get(), &now);
}
