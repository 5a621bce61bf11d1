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

    void start() override;
    void stop() override;  // returns at once, while the task still ends
    bool isActive() const { return m_task.isRunning(); }

protected:
    void draw() override;

private:
    void drawLargestSize();  // tells the user how large a picture may be

    struct Sight {
        QImage picture;
        CPoint position;
        int ground = COLOUR_WHITE;
        bool wasTooLarge = false;  // the user's picture was too large, so this is another one
    };
    static Sight nextSight(const DisplayLayout& layout);

    Sight m_sight;  // what shows now. The task reads the files, so that painting opens none
    AnimationTask m_task;
};
