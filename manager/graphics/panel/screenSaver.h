// The screen saver: a picture that moves over the whole display, from a USB stick, a file, or the logo.
#pragma once

#include <memory>

#include "manager/graphics/widget/widget.h"

class QImage;

class CScreenSaver : public CWidget {
public:
    explicit CScreenSaver(const DisplayLayout& layout);
    ~CScreenSaver() override;

    void start() override;
    void stop() override;  // returns at once; its task ends by itself
    bool isActive() const;

    // Seconds between two pictures, 5 to 999; anything else becomes 5.
    static void setInterval(int seconds);

protected:
    void draw() override;

private:
    // Chosen and read by the screen saver's task, so that painting opens no file.
    std::shared_ptr<const QImage> m_picture;
    CPoint m_position;
    int m_ground = COLOUR_WHITE;
};
