// The screen saver: shows a picture at changing positions on an otherwise empty display. The picture is from a USB
// drive or a file; without one, the logo is shown.
#pragma once

#include <QImage>

#include "manager/graphics/panel/animationTask.h"
#include "manager/graphics/widget/widget.h"

class CScreenSaver : public CWidget {
public:
    explicit CScreenSaver(const DisplayLayout& layout);
    ~CScreenSaver() override;

    void start() override;  // covers the display, and changes the picture every CUsbPictures::interval() seconds
    void stop() override;   // uncovers the display, without waiting for the task that reads the pictures
    // Returns true from start() to stop(), if the task that reads the pictures could be started.
    bool isActive() const { return m_task.isRunning(); }

protected:
    void draw() override;

private:
    void drawMaximumSize();  // tells the user the maximum size of a picture

    struct Slide {
        QImage picture;
        CPoint position;
        int background = COLOUR_WHITE;
        bool wasTooLarge = false;  // the picture on the USB drive was too large, so another one is shown
    };
    static Slide nextSlide(const DisplayLayout& layout);

    Slide m_slide;  // the current picture. The task reads the files, so that draw() opens none
    AnimationTask m_task;
};
