// The screen saver: a picture at a changing place on the empty display. It comes from a USB drive or a file; if there
// is none, the logo is shown.
#pragma once

#include <QImage>

#include "manager/graphics/panel/animationTask.h"
#include "manager/graphics/widget/widget.h"

class CScreenSaver : public CWidget {
public:
    explicit CScreenSaver(const DisplayLayout& layout);
    ~CScreenSaver() override;

    void start() override;  // covers the display. The picture changes after CUsbPictures::interval() seconds
    void stop() override;   // uncovers the display. It does not wait for the task that reads the pictures
    // True from start() to stop(), if the task that reads the pictures could be started.
    bool isActive() const { return m_task.isRunning(); }

protected:
    void draw() override;

private:
    void drawLargestSize();  // tells the user how large a picture may be

    struct Slide {
        QImage picture;
        CPoint position;
        int ground = COLOUR_WHITE;
        bool wasTooLarge = false;  // the picture on the USB drive was too large, so another one shows
    };
    static Slide nextSlide(const DisplayLayout& layout);

    Slide m_slide;  // what shows now. The task reads the files, so that painting opens none
    AnimationTask m_task;
};
