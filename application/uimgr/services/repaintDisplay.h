// For a change that any widget may show, and none knows of.
#pragma once

#include "manager/graphics/surface/scene.h"

inline void repaintDisplay() {
    Scene& scene = Scene::instance();
    scene.invalidate(CRect::ofSize(0, 0, scene.width(), scene.height()));
}
