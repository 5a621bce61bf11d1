// A window with the phone's picture in it: nothing else on the board, on a desk the rest of the phone around it.
#pragma once

#include <QImage>
#include <QRasterWindow>

class PictureWindow : public QRasterWindow {
public:
    // The window's size, and where in it the picture lies, with so many pixels across for each of its own.
    PictureWindow(QSize size, const QRect& picture, int magnification = 1);

    // Paints what has changed since the last time.
    virtual void showChanges();
    unsigned paintCount() const { return m_paints; }  // how often pixels went into the window

protected:
    void paintEvent(QPaintEvent* event) override;
    void paintPicture(QPainter& painter, const QRegion& region);

private:
    QRect inWindow(const QRect& ofPicture) const;

    QRect m_area;
    int m_magnification;
    unsigned m_paints = 0;
    QImage m_frame;  // the window system may ask for it again at any time
};
