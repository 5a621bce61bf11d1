/*
 * Paints the whole scene into a discarded picture with a recorder attached, under one lock so that
 * no other task's painting gets into the record.
 */
#include "manager/graphics/surface/shownTexts.h"

#include <QImage>

#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/surface/scene.h"
#include "manager/graphics/surface/textRecorder.h"

std::string shownTexts() {
    TextRecorder recorder;
    DisplayLock lock;
    CQTSurface::getInstance()->setRecorder(&recorder);
    Scene::instance().picture();
    CQTSurface::getInstance()->setRecorder(nullptr);
    return recorder.lines();
}
