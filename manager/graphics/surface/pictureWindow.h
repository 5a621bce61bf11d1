// A window that shows what is on the phone's display. On the board the display fills the window; on a PC
// SimulatorWindow draws the rest of the phone around it.
#pragma once

#include <QImage>
#include <QRasterWindow>

class PictureWindow : public QRasterWindow {
public:
    // `picture` is the place of the display in the window, already magnified.
    PictureWindow(QSize size, const QRect& picture, int magnification = 1);

    virtual void showChanges();                       // has the window repainted where the display has changed
    unsigned paintCount() const { return m_paints; }  // how often the window was painted: tests count it

protected:
    void paintEvent(QPaintEvent* event) override;
    void paintPicture(QPainter& painter, const QRegion& region);  // paints the display, if it reaches into the region

private:
    QRect inWindow(const QRect& ofPicture) const;  // from pixels of the display to pixels of the window

    QRect m_area;
    int m_magnification;
    unsigned m_paints = 0;
    QImage m_frame;  // the window system may ask for it again at any time
};
