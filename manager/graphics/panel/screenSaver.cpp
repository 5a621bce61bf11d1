#include "manager/graphics/panel/screenSaver.h"

#include <atomic>
#include <random>

#include "manager/graphics/panel/logo.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "platform/taskLib.h"

namespace {

constexpr int PRIORITY = 240;
constexpr int SHORTEST_INTERVAL = 5, LONGEST_INTERVAL = 999;
std::atomic<int> interval{SHORTEST_INTERVAL};

int randomPlace(int display, int picture) {
    constexpr int MARGIN = 4;
    const int room = display - picture - MARGIN;
    if (room <= 0)
        return 0;
    static thread_local std::minstd_rand random{std::random_device{}()};
    const int place = std::uniform_int_distribution<int>(0, room - 1)(random);
    return place < MARGIN ? 0 : place;
}

}  // namespace

CScreenSaver::CScreenSaver(const DisplayLayout& layout)
    : CWidget(CRect::ofSize(0, 0, layout.width, layout.height), false, layout) {
    m_name = "CScreenSaver";
}

CScreenSaver::~CScreenSaver() = default;

void CScreenSaver::setInterval(int seconds) {
    interval = seconds >= SHORTEST_INTERVAL && seconds <= LONGEST_INTERVAL ? seconds : SHORTEST_INTERVAL;
}

void CScreenSaver::start() {
    DisplayLock lock;
    CWidget::start();
    setVisible(true);
    if (isActive())
        return;
    m_task.start("tScreensaver", PRIORITY, [this, layout = m_layout](const AnimationTask::Run& run) {
        do {
            const Sight sight = nextSight(layout);
            run.change([&] {
                m_sight = sight;
                repaint();
            });
        } while (run.wait(interval * sysClkRateGet()));
    });
}

void CScreenSaver::stop() {
    DisplayLock lock;
    m_task.stop();
    setVisible(false);
    CWidget::stop();
}

CScreenSaver::Sight CScreenSaver::nextSight(const DisplayLayout& layout) {
    Sight sight;
    const std::string file = CViewManager::getInstance()->findScreenSaverPicture();
    if (!file.empty())
        sight.picture = decodeNamedPicture(file);
    if (sight.picture.isNull())
        sight.picture = decodeNamedPicture(logoPicture(layout));
    else if (CUsbPictures::getInstance()->isFromUsb())
        sight.ground = COLOUR_BLACK;
    if (sight.picture.width() > layout.width || sight.picture.height() > layout.height)
        sight.picture =
            sight.picture.scaled(layout.width, layout.height, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    sight.position = {randomPlace(layout.width, sight.picture.width()),
                      randomPlace(layout.height, sight.picture.height())};
    return sight;
}

void CScreenSaver::draw() {
    m_surface->FillRect(0, 0, width(), height(), m_sight.ground, m_sight.ground);
    if (!m_sight.picture.isNull())
        m_surface->DrawQImage(m_sight.position.x, m_sight.position.y, m_sight.picture);
}
