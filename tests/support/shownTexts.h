// What a user can read on the display, as "./bench text" tells it.
#pragma once

#include <QImage>
#include <string>

#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/surface/scene.h"
#include "manager/graphics/surface/textRecorder.h"

// In UTF-8: a line for each line of the display, its texts two blanks apart.
inline std::string shownTexts() {
    TextRecorder recorder;
    DisplayLock lock;
    CQTSurface::getInstance()->setRecorder(&recorder);
    Scene::instance().picture();
    CQTSurface::getInstance()->setRecorder(nullptr);
    return recorder.lines();
}
