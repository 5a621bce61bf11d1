/*
 * Keeps a copy of the display at its original size and magnifies it only while painting.
 * showChanges() lets the scene update the copy and schedules the changed areas; paintEvent() then
 * draws from the copy without asking the scene.
 */
#include "manager/graphics/surface/pictureWindow.h"

#include <QPaintEvent>
#include <QPainter>

#include "manager/graphics/surface/qtRect.h"
#include "manager/graphics/surface/scene.h"

PictureWindow::PictureWindow(QSize size, const QRect& picture, int magnification)
    : m_area(picture), m_magnification(magnification), m_frame(picture.size() / magnification, QImage::Format_RGB32) {
    m_frame.fill(Qt::white);
    resize(size);
    setMinimumSize(size);
    setMaximumSize(size);
}

void PictureWindow::showChanges() {
    for (const CRect& area : Scene::instance().paint(m_frame))
        update(inWindow(toQt(area)));
}

// With the display at (100, 50) and magnification 2, the 30 x 40 area at (10, 20) becomes 60 x 80
// at (120, 90).
QRect PictureWindow::inWindow(const QRect& ofPicture) const {
    return {m_area.topLeft() + ofPicture.topLeft() * m_magnification, ofPicture.size() * m_magnification};
}

void PictureWindow::paintEvent(QPaintEvent* event) {
    QPainter painter(this);
    paintPicture(painter, event->region());
}

void PictureWindow::paintPicture(QPainter& painter, const QRegion& region) {
    ++m_paints;
    if (region.intersects(m_area))  // the painter is clipped to the region
        painter.drawImage(m_area, m_frame);
}
