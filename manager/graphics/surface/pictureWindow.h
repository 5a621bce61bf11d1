// A window with the content of the phone's display. On the board, the display fills the window; on a PC,
// SimulatorWindow draws the rest of the phone around it.
#pragma once

#include <QImage>
#include <QRasterWindow>

class PictureWindow : public QRasterWindow {
public:
    // `picture` is the area of the display in the window, after magnification.
    PictureWindow(QSize size, const QRect& picture, int magnification = 1);

    virtual void showChanges();                       // schedules a repaint of what has changed on the display
    unsigned paintCount() const { return m_paints; }  // for tests

protected:
    void paintEvent(QPaintEvent* event) override;
    void paintPicture(QPainter& painter, const QRegion& region);  // paints the display if it intersects the region

private:
    QRect inWindow(const QRect& ofPicture) const;  // converts from display to window coordinates

    QRect m_area;
    int m_magnification;
    unsigned m_paints = 0;
    QImage m_frame;  // kept, since the window system may request a repaint at any time
};
