#include "manager/graphics/surface/pictureWindow.h"

#include <QPaintEvent>
#include <QPainter>

#include "manager/graphics/surface/qtRect.h"
#include "manager/graphics/surface/scene.h"

PictureWindow::PictureWindow(QSize size, const QRect& picture)
    : m_area(picture), m_frame(picture.size(), QImage::Format_RGB32) {
    m_frame.fill(Qt::white);
    resize(size);
    setMinimumSize(size);
    setMaximumSize(size);
}

void PictureWindow::showChanges() {
    for (const CRect& area : Scene::instance().paint(m_frame))
        update(toQt(area).translated(m_area.topLeft()));
}

void PictureWindow::paintEvent(QPaintEvent* event) {
    QPainter painter(this);
    paintPicture(painter, event->region());
}

void PictureWindow::paintPicture(QPainter& painter, const QRegion& region) {
    ++m_paints;
    for (const QRect& area : region.intersected(m_area))
        painter.drawImage(area, m_frame, area.translated(-m_area.topLeft()));
}
