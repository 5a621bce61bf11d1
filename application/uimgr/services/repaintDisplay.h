// Has the GUI task paint the whole display again, after a change that any widget may show, such as another language.
// Lists do not ask their applications for new lines. Any task may call.
#pragma once

#include "manager/graphics/surface/scene.h"

inline void repaintDisplay() {
    Scene& scene = Scene::instance();
    scene.invalidate(CRect::ofSize(0, 0, scene.width(), scene.height()));
}
