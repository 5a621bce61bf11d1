#include "manager/graphics/panel/screenSaver.h"

#include <QImageReader>
#include <random>

#include "core/log/eventLog.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/panel/logo.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 240;

// Returns the picture, scaled down if it does not fit on the display. Returns a null image if the file is not a
// picture, or is far too large.
QImage readPicture(const std::string& file, const DisplayLayout& layout) {
    if (file.empty())
        return {};
    QImageReader reader(QString::fromStdString(phonePath(file)));
    reader.setDecideFormatFromContent(true);
    const QSize size = reader.size();
    if (size.width() > MAX_PICTURE || size.height() > MAX_PICTURE)
        return {};
    if (size.width() > layout.width || size.height() > layout.height)
        reader.setScaledSize(size.scaled(layout.width, layout.height, Qt::KeepAspectRatio));
    const QImage picture = reader.read();
    return layout.colour ? picture : picture.convertToFormat(QImage::Format_Mono, Qt::MonoOnly | Qt::DiffuseDither);
}

int randomOffset(int display, int picture) {
    constexpr int MARGIN = 4;
    const int room = display - picture - MARGIN;
    if (room <= 0)
        return 0;
    static thread_local std::minstd_rand random{std::random_device{}()};
    const int offset = std::uniform_int_distribution<int>(0, room - 1)(random);
    return offset < MARGIN ? 0 : offset;
}

}  // namespace

CScreenSaver::CScreenSaver(const DisplayLayout& layout)
    : CWidget(CRect::ofSize(0, 0, layout.width, layout.height), false, layout) {
    m_name = "CScreenSaver";
}

CScreenSaver::~CScreenSaver() = default;

void CScreenSaver::start() {
    DisplayLock lock;
    CWidget::start();
    setVisible(true);
    if (isActive())
        return;
    const int task = m_task.start("tScreensaver", PRIORITY, [this, layout = m_layout](const AnimationTask::Run& run) {
        do {
            Slide slide = nextSlide(layout);
            run.change([&] {
                m_slide = std::move(slide);
                repaint();
            });
        } while (run.wait(CUsbPictures::getInstance()->interval() * 1s));
    });
    if (task < 0)
        logWarning("Failed to start tScreensaver task %i", task);
}

void CScreenSaver::stop() {
    DisplayLock lock;
    m_task.stop();
    m_slide = {};  // the USB drive may have been removed before the next start
    setVisible(false);
    CWidget::stop();
}

CScreenSaver::Slide CScreenSaver::nextSlide(const DisplayLayout& layout) {
    Slide slide{.picture = readPicture(CViewManager::getInstance()->findScreenSaverPicture(), layout)};
    if (slide.picture.isNull())
        slide.picture = decodeNamedPicture(logoPicture(layout));
    else if (CUsbPictures::getInstance()->isFromUsb())
        slide.background = COLOUR_BLACK;
    slide.wasTooLarge = CUsbPictures::getInstance()->wasTooLarge();
    slide.position = {randomOffset(layout.width, slide.picture.width()),
                      randomOffset(slide.wasTooLarge ? layout.softKeyBar.top : layout.height, slide.picture.height())};
    return slide;
}

void CScreenSaver::draw() {
    m_surface->FillRect(0, 0, width(), height(), m_slide.background, m_slide.background);
    if (!m_slide.picture.isNull())
        m_surface->DrawQImage(m_slide.position.x, m_slide.position.y, m_slide.picture);
    if (m_slide.wasTooLarge)
        drawMaximumSize();
}

void CScreenSaver::drawMaximumSize() {
    const DisplayLayout& largest = CUsbPictures::largestDisplay();
    const std::string size = " " + std::to_string(largest.width) + " x " + std::to_string(largest.height);
    const std::u16string text = languageText(TEXT_PICTURE_LARGER_THAN) + std::u16string(size.begin(), size.end());
    drawTextRun({.text = text, .alignment = ALIGN_CENTRE, .box = m_layout.softKeyBar});
}
