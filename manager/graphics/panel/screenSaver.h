// The screen saver: a picture that moves over the whole display, from a USB stick, a file, or the logo.
#pragma once

#include <QImage>

#include "manager/graphics/panel/animationTask.h"
#include "manager/graphics/widget/widget.h"

class CScreenSaver : public CWidget {
public:
    explicit CScreenSaver(const DisplayLayout& layout);
    ~CScreenSaver() override;

    void start() override;
    void stop() override;  // returns at once; its task ends by itself
    bool isActive() const { return m_task.isRunning(); }

protected:
    void draw() override;

private:
    void drawLargestSize();

    struct Sight {
        QImage picture;
        CPoint position;
        int ground = COLOUR_WHITE;
        bool wasTooLarge = false;  // the user's own picture, in whose place this one is
    };
    static Sight nextSight(const DisplayLayout& layout);

    Sight m_sight;  // chosen and read by the task, so that painting opens no file
    AnimationTask m_task;
};
